// Chooses which texts a page shows. The style sheet hides the others.
const page = document.documentElement;
// Take the first of the browser's languages that the page has.
page.lang = navigator.languages.map((tag) => tag.slice(0, 2)).find((tag) => ["en", "de"].includes(tag)) ?? "en";
// The game only runs on Linux. Android also calls itself Linux.
const system = navigator.userAgent;
if (!/Linux|X11/.test(system) || /Android/.test(system)) page.className = "cannot-play";
