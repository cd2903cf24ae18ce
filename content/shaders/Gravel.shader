// The floor of a tank, as its triangles are.
@include gravel
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  GravelSurface(p, look);
#endif
}
