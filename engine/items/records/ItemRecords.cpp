/*
 * Tells the content system which fields each item record has, under which key, and within which
 * limits. Each Describe binds keys to members; types with a described base first pass on to it
 * with Base, so inherited fields are included. RegisterItemRecords then makes the record types
 * known to a Content. Small structs that are only parts of a record are described but not
 * registered. A key is what data refers to, so its spelling, however odd, has to change together
 * with the data, whereas a member can be renamed freely.
 */
#include "engine/items/records/ItemRecords.h"
#include "engine/contract/items/AutoAquaGravelData.h"
#include "engine/contract/items/ScatteredFill.h"
#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/DecoData.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/PlantTextures.h"
#include "platform/content/Content.h"

#include <algorithm>
#include <array>
#include <utility>

using namespace platform;

namespace Shoalcore {

void MossData::Describe(Fields<MossData>& f) {
    f.Base<CatalogueRecord>();
    // Repeats per cm, so it has to stay above 0: with 0 repeats the texture would be stretched
    // without end.
    f("scale", &MossData::scale).AtLeast(0.0001);
    f("justUpperSide", &MossData::justUpperSide);
    f("texture", &MossData::texture);
    f("simpleColor", &MossData::simpleColor);
    f("glassATexture", &MossData::glassATexture).Optional();
    f("glassBTexture", &MossData::glassBTexture).Optional();
    f("thumbnail", &MossData::thumbnail).Optional();
    f("hidden", &MossData::hidden);
}

void ScatteredData::Describe(Fields<ScatteredData>& f) {
    using D = ScatteredData;
    f.Base<CatalogueRecord>();
    // Required because the member's default, Hairgrass, would otherwise hide a forgotten type.
    f("scatteredType", &D::scatteredType).Required();
    f("thumbnail", &D::thumbnail).Optional();
    f("thumbBgColor", &D::thumbBgColor);
    f("material", &D::material);
    f("meshes", &D::meshes);
    f("maxDistortion", &D::maxDistortion);
    f("maxTurbulence", &D::maxTurbulence);
    f("hidden", &D::hidden);
    f("justGravel", &D::justGravel);
    // The density functions divide by the square of a size, so sizes must stay away from 0. Even
    // at 0.1 cm, a density of 2 already means 2 / 0.01 = 200 roots per cm².
    f("minSize", &D::minSize).AtLeast(0.1);
    f("maxSize", &D::maxSize).AtLeast(0.1);
    // Unlike a size, a density may be 0, which gives no roots at all.
    f("minDensity", &D::minDensity).AtLeast(0);
    f("maxDensity", &D::maxDensity).AtLeast(0);
    f("colorA", &D::colorA);
    f("colorB", &D::colorB);
    f("castShadow", &D::castShadow);
    f("receiveShadow", &D::receiveShadow);
    f("isAnemoneTarget", &D::isAnemoneTarget);
    f("receivesCoralSress", &D::receivesCoralSress);
    f("receivesPlantSress", &D::receivesPlantSress);
    f("canVanish", &D::canVanish);
    f("waterType", &D::waterType);
    f("drawOrder", &D::drawOrder);
}

void GravelDataAddressable::Describe(Fields<GravelDataAddressable>& f) {
    f("baseTexture", &GravelDataAddressable::baseTexture);
    f("normalTexture", &GravelDataAddressable::normalTexture);
}

void GravelData::Describe(Fields<GravelData>& f) {
    f.Base<CatalogueRecord>();
    f("gravelDataAddressable", &GravelData::gravelDataAddressable);
    // The length that one repeat covers, the inverse of the repeats per cm used for moss and rock:
    // 12 cm are about 0.083 repeats per cm.
    f("sizeInCm", &GravelData::sizeInCm).AtLeast(0.1);
    f("displacePower", &GravelData::displacePower).AtLeast(0);
    f("dirtAmount", &GravelData::dirtAmount).AtLeast(0);
    f("dirtColorA", &GravelData::dirtColorA);
    f("dirtColorB", &GravelData::dirtColorB);
    f("thumbnail", &GravelData::thumbnail).Optional();
    f("waterType", &GravelData::waterType);
}

void BackgroundDataAddressable::Describe(Fields<BackgroundDataAddressable>& f) {
    f("texture", &BackgroundDataAddressable::texture);
}

void BackgroundData::Describe(Fields<BackgroundData>& f) {
    f.Base<CatalogueRecord>();
    f("backgroundType", &BackgroundData::backgroundType);
    f("topColor", &BackgroundData::topColor);
    f("bottomColor", &BackgroundData::bottomColor);
    f("aspectRatio", &BackgroundData::aspectRatio).AtLeast(0.01);
    // Optional since a colour gradient needs no picture.
    f("backgroundDataAddressable", &BackgroundData::backgroundDataAddressable).Optional();
    f("thumbnail", &BackgroundData::thumbnail).Optional();
}

std::shared_ptr<BackgroundData> BackgroundData::GetForExternalTexture(Ref<Texture2D> texture) {
    auto made = std::make_shared<BackgroundData>();
    // With this type the picture is `externalTexture`; `backgroundDataAddressable` is left unset.
    made->backgroundType = BackgroundType::TextureExternal;
    made->externalTexture = texture;
    return made;
}

// Leaves `backgroundType` alone and relies on its default, ColorGradient. Whoever changes that
// default has to set the type here.
std::shared_ptr<BackgroundData> BackgroundData::GetForGradient(Color topColor, Color bottomColor) {
    auto made = std::make_shared<BackgroundData>();
    made->topColor = topColor;
    made->bottomColor = bottomColor;
    return made;
}

void Background3DDataAddressable::Describe(Fields<Background3DDataAddressable>& f) {
    using D = Background3DDataAddressable;
    f("baseTextureA", &D::baseTextureA);
    f("normalTextureA", &D::normalTextureA);
    // The default of 0.05 repeats per cm makes one repeat 20 cm long; the lower limit makes it
    // 10000 cm, far more than a tank.
    f("uvCntPerCmTexA", &D::uvCntPerCmTexA).AtLeast(0.0001);
    f("baseTextureB", &D::baseTextureB);
    f("normalTextureB", &D::normalTextureB);
    f("uvCntPerCmTexB", &D::uvCntPerCmTexB).AtLeast(0.0001);
    // A share between two textures, so values outside 0 to 1 have no meaning.
    f("mixAmount", &D::mixAmount).AtLeast(0).AtMost(1);
    f("noiseScale", &D::noiseScale);
    // Changes the unit of `noiseScale`. In a tank 60 cm wide, 0.1 per cm gives 6 periods across
    // the width; if relative, 6 gives the same number in a tank of any width.
    f("noiseScaleIsRelative", &D::noiseScaleIsRelative);
    f("noiseType", &D::noiseType);
    f("algaeTexture", &D::algaeTexture);
    f("uvCntPerCmAlgea", &D::uvCntPerCmAlgea).AtLeast(0.0001);
    f("algaeNoiseScale", &D::algaeNoiseScale);
    f("algaeNoiseScaleIsRelative", &D::algaeNoiseScaleIsRelative);
    f("algaeNoiseType", &D::algaeNoiseType);
    f("algaePower", &D::algaePower).AtLeast(0);
}

// One entry of the `noiseData` list in Background3DData. It has no base to describe, as it is a
// plain struct.
void NoiseData::Describe(Fields<NoiseData>& f) {
    f("noiseType", &NoiseData::noiseType);
    f("topScale", &NoiseData::topScale);
    f("bottomScale", &NoiseData::bottomScale);
    f("scaleIsRelative", &NoiseData::scaleIsRelative);
    f("topOffset", &NoiseData::topOffset);
    f("bottomOffset", &NoiseData::bottomOffset);
    // Changes the unit of both offsets. In a tank 40 cm deep and 50 cm high, a relative offset of
    // 0.2 is 0.2 * 40 = 8 cm.
    f("offsetIsRelative", &NoiseData::offsetIsRelative);
    f("bothDirections", &NoiseData::bothDirections);
}

void Background3DData::Describe(Fields<Background3DData>& f) {
    using D = Background3DData;
    f.Base<CatalogueRecord>();
    f("background3DDataAddressable", &D::background3DDataAddressable);
    // Not negative, so that the wall's base never starts behind the back pane; only the noise may
    // push it back.
    f("baseTopOffset", &D::baseTopOffset).AtLeast(0);
    f("baseBottomOffset", &D::baseBottomOffset).AtLeast(0);
    f("noiseData", &D::noiseData);
    // The upper limit matters because the number of vertices grows with the square of this value.
    // A grid of 100 by 50 cm has about 20000 vertices at 2 per cm and 80000 at 4.
    f("vertexCntPerCm", &D::vertexCntPerCm).AtLeast(0.05).AtMost(4);
    f("thumbnail", &D::thumbnail).Optional();
    f("waterType", &D::waterType);
}

// Shared by the modelled, plant and procedural kinds, which reach it through Base. A field added
// here appears in all three.
void DecoBaseData::Describe(Fields<DecoBaseData>& f) {
    f.Base<CatalogueRecord>();
    f("minSizeCm", &DecoBaseData::minSizeCm).AtLeast(0.1);
    f("maxSizeCm", &DecoBaseData::maxSizeCm).AtLeast(0.1);
    f("decoClasses", &DecoBaseData::decoClasses);
    f("waterType", &DecoBaseData::waterType);
    f("placeUpright", &DecoBaseData::placeUpright);
    // Has no lower limit on purpose: 0 is a real angle, and the default of -1 means that there is
    // no entrance.
    f("opensAt", &DecoBaseData::opensAt);
    f("thumbnail", &DecoBaseData::thumbnail).Optional();
}

void ModelledDecorationDataMesh::Describe(Fields<ModelledDecorationDataMesh>& f) {
    f("mesh", &ModelledDecorationDataMesh::mesh);
    // An exclusive limit. With 5, 15 and 0 in a list of three meshes, a decoration of 4 cm gets
    // the first, one of 5 cm the second and one of 15 cm the last, whose own number doesn't count.
    // The limits should therefore rise along the list.
    f("usedUntilSizeCm", &ModelledDecorationDataMesh::usedUntilSizeCm);
}

void DecoModelledDataAddressable::Describe(Fields<DecoModelledDataAddressable>& f) {
    using D = DecoModelledDataAddressable;
    f("meshData", &D::meshData);
    f("colliderMg", &D::colliderMg);
    f("mainTexture", &D::mainTexture);
    f("normalTexture", &D::normalTexture).Optional();
}

void DecoModelledData::Describe(Fields<DecoModelledData>& f) {
    using D = DecoModelledData;
    f.Base<DecoBaseData>();
    f("decoModelledDataAddressable", &D::decoModelledDataAddressable);
    f("canBeOvergrownByAlgae", &D::canBeOvergrownByAlgae);
    f("canBeOvergrownByScattered", &D::canBeOvergrownByScattered);
    f("scatteredDensityMultiplier", &D::scatteredDensityMultiplier);
    // Multiplies the cube of the size: at 0.5, a decoration of 10 cm weighs 0.5 * 1000 = 500 g.
    // The limit keeps the mass above 0.
    f("massMuliplier", &D::massMuliplier).AtLeast(0.0001);
    f("seeThrough", &D::seeThrough);
    f("reflection", &D::reflection).AtLeast(0).AtMost(1);
    // 0 is allowed because it selects the fixed length of 7 cm. Otherwise it's a multiple of the
    // size: 0.5 on a decoration of 20 cm gives 10 cm.
    f("pictureSize", &D::pictureSize).AtLeast(0);
    f("cutout", &D::cutout);
    // Without it the pointer stays null, so code that uses the carpet has to check for that.
    f("scatteredData", &D::scatteredData).Optional();
}

void DecoPlantData::Describe(Fields<DecoPlantData>& f) {
    f.Base<DecoBaseData>();
    f("plantDefinition", &DecoPlantData::plantDefinition);
    f("plantTexturesAddressable", &DecoPlantData::plantTexturesAddressable);
    f("ecoMassMult", &DecoPlantData::ecoMassMult).AtLeast(0);
}

void DecoProceduralData::Describe(Fields<DecoProceduralData>& f) {
    using D = DecoProceduralData;
    f.Base<DecoBaseData>();
    // Required for the same reason as `scatteredType`: the default, StoneARound, would hide a
    // forgotten generator.
    f("meshType", &D::meshType).Required();
    // As the seed chooses from this list, changing its length or order can give existing
    // decorations another material.
    f("materialDefinitionReferences", &D::materialDefinitionReferences);
    f("canBeOvergrownByAlgae", &D::canBeOvergrownByAlgae);
    f("canBeOvergrownByScattered", &D::canBeOvergrownByScattered);
}

void DecoGroupData::Describe(Fields<DecoGroupData>& f) {
    f("decoIdentifier", &DecoGroupData::decoIdentifier).Required();
    f("seed", &DecoGroupData::seed);
    f("size", &DecoGroupData::size).AtLeast(0.01);
    f("position", &DecoGroupData::position);
    f("eulerAngles", &DecoGroupData::eulerAngles);
}

void DecoGroupDefinition::Describe(Fields<DecoGroupDefinition>& f) {
    f("parts", &DecoGroupDefinition::parts);
    // The parts are scaled by the wanted size over this one, so it can't be 0. If the parts are
    // given for 20 cm and the group is placed at 30 cm, the factor is 1.5 and a part of 4 cm
    // becomes 6 cm.
    f("size", &DecoGroupDefinition::size).AtLeast(0.01);
}

void DecoGroupScatteredData::Describe(Fields<DecoGroupScatteredData>& f) {
    f("scatteredData", &DecoGroupScatteredData::scatteredData);
    // A position between the kind's own limits, not cm: 0 stands for its `minSize` and 1 for its
    // `maxSize`. The density works alike.
    f("scatteredSize", &DecoGroupScatteredData::scatteredSize);
    f("scatteredDensity", &DecoGroupScatteredData::scatteredDensity);
    f("placementRadius", &DecoGroupScatteredData::placementRadius);
    f("placementDirection", &DecoGroupScatteredData::placementDirection);
}

void DecoAggregatePart::Describe(Fields<DecoAggregatePart>& f) {
    using D = DecoAggregatePart;
    f("prototypes", &D::prototypes);
    // At 0 the part is always kept, at 1 it's always left out.
    f("discardProbability", &D::discardProbability).AtLeast(0).AtMost(1);
    f("doNotUseVariants", &D::doNotUseVariants);
    f("size", &D::size).AtLeast(0.01);
    f("penetrationAmount", &D::penetrationAmount);
    f("minAngle", &D::minAngle);
    f("maxAngle", &D::maxAngle);
    f("placeDir", &D::placeDir);
    f("targetPoint", &D::targetPoint);
    f("scatteredData", &D::scatteredData);
}

void DecoAggregateDefinition::Describe(Fields<DecoAggregateDefinition>& f) {
    f("parts", &DecoAggregateDefinition::parts);
    f("approxResultSize", &DecoAggregateDefinition::approxResultSize).AtLeast(0.01);
}

void DecoItemCollection::Describe(Fields<DecoItemCollection>& f) {
    f("prototypes", &DecoItemCollection::prototypes);
    f("doNotUseVariants", &DecoItemCollection::doNotUseVariants);
}

// This type and the two below are described but not registered, so they can be read as parts of
// other records but aren't record types of their own here.
void DecoScatteredData::Describe(Fields<DecoScatteredData>& f) {
    f("scatteredData", &DecoScatteredData::scatteredData);
    f("scatteredSize", &DecoScatteredData::scatteredSize);
    f("scatteredDensity", &DecoScatteredData::scatteredDensity);
    f("scMode", &DecoScatteredData::scMode);
}

void MiscScatteredData::Describe(Fields<MiscScatteredData>& f) {
    f("scatteredData", &MiscScatteredData::scatteredData);
    f("scatteredSize", &MiscScatteredData::scatteredSize);
    f("scatteredDensity", &MiscScatteredData::scatteredDensity);
    f("relativeCenter", &MiscScatteredData::relativeCenter);
    f("relativeRadius", &MiscScatteredData::relativeRadius);
}

void AutoAquaGravelData::Describe(Fields<AutoAquaGravelData>& f) {
    using D = AutoAquaGravelData;
    f("gravelDataA", &D::gravelDataA);
    f("gravelDataB", &D::gravelDataB);
    f("minHeight", &D::minHeight);
    f("maxHeight", &D::maxHeight);
    f("heightMultBack", &D::heightMultBack);
    f("mossMult", &D::mossMult);
    f("useWave", &D::useWave);
    f("waveAngle", &D::waveAngle);
    f("waveHeight", &D::waveHeight);
    f("waveLengthMult", &D::waveLengthMult);
    f("forceDisableTesselation", &D::forceDisableTesselation);
}

// Passes true for the four types that hold the heavy textures and meshes and are loaded on demand.
// DecoBaseData isn't registered itself, only the three kinds derived from it. A new record type
// needs both a Describe and a line here.
void RegisterItemRecords(Content& content) {
    content.AddType<MossData>();
    content.AddType<ScatteredData>();
    content.AddType<GravelData>();
    content.AddType<GravelDataAddressable>(true);
    content.AddType<BackgroundData>();
    content.AddType<BackgroundDataAddressable>(true);
    content.AddType<Background3DData>();
    content.AddType<Background3DDataAddressable>(true);
    content.AddType<DecoModelledData>();
    content.AddType<DecoModelledDataAddressable>(true);
    content.AddType<DecoPlantData>();
    content.AddType<DecoProceduralData>();
    content.AddType<DecoGroupDefinition>();
    content.AddType<DecoAggregateDefinition>();
    content.AddType<DecoItemCollection>();
}

} // namespace Shoalcore
