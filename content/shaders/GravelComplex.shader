// The ground of a tank with raised grains. It uses tessellation: triangles are divided into smaller ones with edges
// of about _TessellationEdgeLength, in screen heights. Smaller values are too much for software rendering.
@property float _TessellationEdgeLength 0.009
@include gravel
void Move(inout Vertex v) {
  // Raises no grains at the glass, where there would be a gap.
  float inner = v.Uv1.x * (1.0 - v.Color.g);
  vec2 a = v.Uv0.xy, c = v.Uv0.zw;
  float first = max(textureLod(_MainTex0, a, 1.5).a, textureLod(_MainTex0, a.yx / 1.3 + 0.37, 1.5).a);
  float second = max(textureLod(_MainTex1, c, 1.5).a, textureLod(_MainTex1, c.yx / 1.3 + 0.61, 1.5).a);
  float height = mix(second * _DisplacePower1, first * _DisplacePower0, v.Color.a);
  v.World += v.Normal * (height - 0.5 * mix(_DisplacePower1, _DisplacePower0, v.Color.a)) * inner;
  LayGravel(v);
}
void Surface(Point p, inout Look look) {
#ifdef FRAGMENT
  GravelSurface(p, look);
#endif
}
@pass Main
@control
void main() {
  bool wall = dot(ThroughUv2[0].xy, ThroughUv2[0].xy) > 0.5;   // walls stay flat
  Split(wall ? 1e6 : _TessellationEdgeLength);
}
