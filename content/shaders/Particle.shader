// Squares that face the camera. All four vertices start at the centre. Uv0: corner to which they are moved, size,
// rotation.
@queue 3000
@property texture _MainTex white
@property vector _Color 1 1 1 1
@property int _SrcBlend 5
@property int _DstBlend 10
void Move(inout Vertex v) {
  vec2 corner = (v.Uv0.xy - 0.5) * v.Uv0.z;
  float s = sin(v.Uv0.w), c = cos(v.Uv0.w);
  corner = vec2(corner.x * c - corner.y * s, corner.x * s + corner.y * c);
  vec3 right = vec3(WorldToCamera[0].x, WorldToCamera[1].x, WorldToCamera[2].x);
  vec3 up = vec3(WorldToCamera[0].y, WorldToCamera[1].y, WorldToCamera[2].y);
  v.World += right * corner.x + up * corner.y;
}
@pass Main cull off depth read blend _SrcBlend _DstBlend
@fragment
void main() {
  Point p = TakePoint();
  Result = texture(_MainTex, p.Uv0.xy) * p.Color * _Color;
  if (IsNight())
    Result.rgb = mix(vec3(dot(Result.rgb, vec3(0.30, 0.59, 0.11))), Result.rgb, 0.35) * vec3(0.36, 0.52, 0.78);
}
