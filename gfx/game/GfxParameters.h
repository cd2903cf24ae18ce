#pragma once

namespace kt7 {

class ConnectionToGfx;
class GfxGame;
class GfxGamePrototype;
class IConnectionFromGfx;
class IGfxScene;
class IItemSide;
class ILogicGame;
class IPictures;
class ITextureFileSystemStorage;

// Gives objects of the graphics layer access to the scene, the catalogue and the game. There is one per game, owned by
// its catalogue.
class GfxParameters {
public:
    GfxParameters(kt7::ConnectionToGfx& connectionToGfx, kt7::GfxGamePrototype& gfxGamePrototype)
        : connectionToGfx_(connectionToGfx), gfxGamePrototype_(gfxGamePrototype) {}
    GfxParameters(const GfxParameters&) = delete;
    GfxParameters& operator=(const GfxParameters&) = delete;

    kt7::ConnectionToGfx& ConnectionToGfx() const { return connectionToGfx_; }
    IConnectionFromGfx* ConnectionFromGfx() const; // null before the logic is connected
    IGfxScene& Scene() const;
    IItemSide& Items() const;
    IPictures& Pictures() const;

    kt7::GfxGamePrototype& GfxGamePrototype() const { return gfxGamePrototype_; }
    // The game's twin and the game itself; null before the twin is created and after it is destroyed.
    kt7::GfxGame* GfxGame() const { return gfxGame_; }
    ILogicGame* LogicGame() const { return logicGame_; }
    void SetGame(kt7::GfxGame* gfxGame, ILogicGame* logicGame) { gfxGame_ = gfxGame, logicGame_ = logicGame; }

    ITextureFileSystemStorage* GetSharedStorageGlobalTextures() const; // shared by all games
    ITextureFileSystemStorage* GetStorageTextures() const;             // of this game; null without a game

private:
    kt7::ConnectionToGfx& connectionToGfx_;
    kt7::GfxGamePrototype& gfxGamePrototype_;
    kt7::GfxGame* gfxGame_ = nullptr;
    ILogicGame* logicGame_ = nullptr;
};

} // namespace kt7
