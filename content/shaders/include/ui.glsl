// For everything on a canvas.
@property int _SrcBlend 5
@property int _DstBlend 10

#ifdef FRAGMENT
// Returns the colour. Leaves out what is transparent: masks have the shape that is left.
vec4 UiColor(vec4 color) {
  if (color.a <= 0.002) discard;
  return color;
}
#endif
