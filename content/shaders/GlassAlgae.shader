// Algae on a pane, seen from outside.
@property texture _AlgaeATex white
@property texture _AlgaeAPatternTex1 white
@property texture _AlgaeAPatternTex2 white
@property float _PowerAlgaeA 0
@property texture _AlgaeBTex white
@property texture _AlgaeBPatternTex1 white
@property texture _AlgaeBPatternTex2 white
@property float _PowerAlgaeB 0
@include light
@include algae
@queue 3015
@pass Main cull off blend 5 10 depth read
@fragment
void main() {
  Point p = TakePoint();
  if (p.World.y > _WaterLevel) discard;
  Result = AlgaeOn(p);
}
