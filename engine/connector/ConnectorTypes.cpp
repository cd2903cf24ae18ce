/*
 * Makes the connector's types known to the content system in one call: first the data records,
 * then the balance check, then the item library, the managers and the scene components. A type
 * must be added here before content can refer to it.
 */
#include "engine/connector/ConnectorTypes.h"

#include "engine/connector/AquascapeMissions.h"
#include "engine/connector/BalanceCheck.h"
#include "engine/connector/ChildOfTwoTransform.h"
#include "engine/connector/ConnectorManagerKT7.h"
#include "engine/connector/DeveloperTools.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/connector/LightData.h"
#include "engine/connector/StickerData.h"
#include "platform/content/ComponentFields.h"

namespace Shoalcore {

void RegisterConnectorTypes(platform::Content& content) {
    content.AddType<KT7CreatureData>();
    content.AddType<KT7DecoData>();
    content.AddType<KT7LogicData>();
    content.AddType<LightData>();
    content.AddType<StickerData>();
    content.AddType<AquascapeMissionData>();
    content.AddType<AquascapeMissionDataAddr>(true);
    AddBalanceCheck(content);
    // When created, this library asks the content for the creature, logic and decoration records,
    // whose types are added above.
    content.AddType<KT7ItemLibrary>();
    content.AddType<MissionManager>();
    content.AddType<ConnectorManagerKT7>();
    content.AddType<ChildOfTwoTransform>();
    content.AddType<NormalViewer>();
    content.AddType<MeshVertexHighlite>();
    content.AddType<MFBoundsPainter>();
    content.AddType<AquascapeHighliter>();
    content.AddType<ScreenshotTaker>();
}

} // namespace Shoalcore
