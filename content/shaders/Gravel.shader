// The ground of a tank, without tessellation.
@include gravel
void Move(inout Vertex v) { LayGravel(v); }
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  GravelSurface(p, look);
#endif
}
