// Shows a page in the first of the browser's languages that the page has. The style sheet hides the texts of the others.
const language = navigator.languages.map((tag) => tag.slice(0, 2)).find((tag) => ["en", "de"].includes(tag));
document.documentElement.lang = language ?? "en";
