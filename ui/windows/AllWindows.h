/*
 * Declares a pair of functions for each folder of windows, and two functions that call them all.
 * It needs no window headers, because the parameters are references to types that are merely
 * declared.
 */
#pragma once

namespace platform {
class Content;
}

// Each folder of windows has two functions: Register...Types makes the components of its templates known, Add...Windows
// tells which view shows which record.
namespace kt7 {

class Windows;

void RegisterDialogTypes(platform::Content& content);
void AddDialogWindows(Windows& windows);

void RegisterCreatureTypes(platform::Content& content);
void AddCreatureWindows(Windows& windows);

void RegisterContainerTypes(platform::Content& content);
void AddContainerWindows(Windows& windows);

void RegisterLabTypes(platform::Content& content);
void AddLabWindows(Windows& windows);

void RegisterKindTypes(platform::Content& content);
void AddKindWindows(Windows& windows);

void RegisterLookTypes(platform::Content& content);
void AddLookWindows(Windows& windows);

void RegisterShopTypes(platform::Content& content);
void AddShopWindows(Windows& windows);

void RegisterMissionTypes(platform::Content& content);
void AddMissionWindows(Windows& windows);

void RegisterProgressTypes(platform::Content& content);
void AddProgressWindows(Windows& windows);

void RegisterMenuTypes(platform::Content& content);
void AddMenuWindows(Windows& windows);

void RegisterSocialTypes(platform::Content& content);
void AddSocialWindows(Windows& windows);

// These two call the functions above in turn. A new folder needs its pair declared here and also
// called in both, as declaring it alone registers nothing.
void RegisterWindowTypes(platform::Content& content);
void AddAllWindows(Windows& windows);

} // namespace kt7
