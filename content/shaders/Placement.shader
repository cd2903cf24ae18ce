// A translucent mark that shows where something belongs.
@queue 3000
@property vector _Color 1 0.92 0.016 0.35
@pass Main cull off depth read blend 5 10
@fragment
void main() { Result = _Color; }
