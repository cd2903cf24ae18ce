#pragma once

#include "Colors.h"

#include <filesystem>
#include <functional>
#include <string>

namespace sculpt {

struct Sculpture {
    std::string Name;
    Box Around;                                      // in which it lies
    std::function<Clay(Vector3 at, bool fine)> Form; // fine: with what is too small for triangles
    // Each holds one convex part of its collider. None: cells, so that fish and neighbours find room in its gaps.
    std::vector<Box> Pieces = {};
    int Triangles = 6000, Picture = 1024;
    float Moss = 0.5f;
    float Fineness = 190; // cells along its longest side
    std::function<Color(const Spot& spot, Color usual)> Paint = {};
};

// Writes its mesh, picture and normals.
void Cast(const Sculpture& sculpture, const std::filesystem::path& content);

std::vector<Sculpture> SunkenTreasures(); // of ships
Sculpture SunkenGalleon();
std::vector<Sculpture> CarvedTreasures(); // of temples and the sea
std::vector<Sculpture> Pottery();
std::vector<Sculpture> GardenTreasures();
std::vector<Sculpture> MarbleTreasures();
std::vector<Sculpture> ShoreTreasures();

} // namespace sculpt
