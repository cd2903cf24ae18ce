// Calculates the mean and the mean square of the heights around each point of a height map, within two distances.
@property texture _MainTex white
@property vector _Reach 0 0 0 0   // the smaller and the greater distance, as shares of the map
@property int _Turns 4            // a property, as drivers would write out a loop of fixed length and lack registers
@pass Main cull off depth off
@fragment
void main() {
  vec2 at = TakePoint().Uv0.xy, turn = vec2(1.0, 0.0);
  vec4 sum = vec4(0.0);
  for (int k = 0; k < _Turns; ++k) {   // all points are on a spiral
    for (int i = 0; i < 6; ++i) {
      float angle = float(i) * 4.0 * 2.39996, far = sqrt((float(i) * 4.0 + float(k) + 0.5) / 24.0);
      vec2 off = (turn * cos(angle) + vec2(-turn.y, turn.x) * sin(angle)) * far;
      vec2 height = 1.0 - vec2(texture(_MainTex, at + off * _Reach.xy).r, texture(_MainTex, at + off * _Reach.zw).r);
      sum += vec4(height, height * height).xzyw;
    }
    turn = mat2(-0.7374, 0.6755, -0.6755, -0.7374) * turn;   // by 2.39996
  }
  Result = sum / float(6 * _Turns);
}
