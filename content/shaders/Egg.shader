// A translucent egg with the creature inside.
@property vector _Color 0.95 0.9 0.8 0.22
#define SEE_THROUGH
@include lit
@queue 3010
void Surface(Point p, inout Look look) {
  float rim = pow(1.0 - clamp(dot(p.Normal, ToCamera(p.World)), 0.0, 1.0), 2.0);
  look.Color = vec4(_Color.rgb, mix(_Color.a, 0.85, rim));
  look.Through = 0.7;
  look.Shine = 0.5;
}
@pass Main blend 5 10 depth read
