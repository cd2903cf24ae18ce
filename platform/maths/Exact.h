#pragma once

// For seeded generators: made of + − × ÷ √ alone, so every device gives the same bits. Radians; good up to arguments of
// 1e10.
namespace platform {

double Sin(double x);
double Cos(double x);
double Atan2(double y, double x);
double Acos(double x); // beyond ±1 as at ±1
double Exp(double x);
double Ln(double x);
double Pow(double base, double power);

} // namespace platform
