// Chooses which texts a page shows. The style sheet hides the others.
const page = document.documentElement;
// Take the first of the browser's languages that the page has.
page.lang = navigator.languages.map((tag) => tag.slice(0, 2)).find((tag) => ["en", "de"].includes(tag)) ?? "en";
// The privacy policy may lack this language, because updates keep the owner's version of it.
addEventListener("DOMContentLoaded", () => {
    if (!page.querySelector(`[lang=${page.lang}]`)) page.lang = "en";
});
// The game only runs on Linux. Android and Chromebooks also call themselves Linux. On Android tablets, only the platform
// "Linux armv81" shows what they are.
const system = navigator.userAgent + navigator.platform;
if (!/Linux|X11/.test(system) || /Android|CrOS|armv8/.test(system)) page.className = "cannot-play";
