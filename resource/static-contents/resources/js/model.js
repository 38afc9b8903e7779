/** Behind the address of a page stands which watch somebody has chosen. Each has pictures of its own buttons. */
{
  const model = location.hash.slice(1)
  for (const picture of model ? document.images : []) {
    picture.src = picture.src.replace(/(\/button-\w+)-[^/]+(?=\.svg$)/, `$1-${model}`)
  }
}
