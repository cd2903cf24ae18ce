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

// What every object of the graphics layer works with. One per game: its catalogue owns it, and the game's twin enters
// itself and leaves at its end. Kinds made before know the game, too.
class GfxParameters {
public:
    GfxParameters(kt7::ConnectionToGfx& connectionToGfx, kt7::GfxGamePrototype& gfxGamePrototype)
        : connectionToGfx_(connectionToGfx), gfxGamePrototype_(gfxGamePrototype) {}
    GfxParameters(const GfxParameters&) = delete;
    GfxParameters& operator=(const GfxParameters&) = delete;

    kt7::ConnectionToGfx& ConnectionToGfx() const { return connectionToGfx_; }
    IConnectionFromGfx* ConnectionFromGfx() const; // none before the logic has handed it over
    IGfxScene& Scene() const;
    IItemSide& Items() const;
    IPictures& Pictures() const;

    kt7::GfxGamePrototype& GfxGamePrototype() const { return gfxGamePrototype_; }
    kt7::GfxGame* GfxGame() const { return gfxGame_; } // none while the game has no twin
    ILogicGame* LogicGame() const { return logicGame_; }
    void SetGame(kt7::GfxGame* gfxGame, ILogicGame* logicGame) { gfxGame_ = gfxGame, logicGame_ = logicGame; }

    ITextureFileSystemStorage* GetSharedStorageGlobalTextures() const; // of all games
    ITextureFileSystemStorage* GetStorageTextures() const;             // of this one

private:
    kt7::ConnectionToGfx& connectionToGfx_;
    kt7::GfxGamePrototype& gfxGamePrototype_;
    kt7::GfxGame* gfxGame_ = nullptr;
    ILogicGame* logicGame_ = nullptr;
};

} // namespace kt7
