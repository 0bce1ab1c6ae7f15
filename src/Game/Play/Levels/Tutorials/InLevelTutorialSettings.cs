using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>The views of the tutorials that the configuration can place in a level. None for what this puzzle does not have.</summary>
public sealed class InLevelTutorialSettings
{
    public IAsset GameplayTutorialPrefab { get; init; } = Lesson("VI_Tutorial_First_Level");
    public IAsset HolderTutorialPrefab { get; init; } = Lesson("VedevIvuveHolderTutorial");

    public IAsset? IceBlockerTutorialPopup { get; init; }
    public IAsset? MudBlockerTutorialPopup { get; init; }
    public IAsset? BombBlockerTutorialPopup { get; init; }
    public IAsset? GateBlockerTutorialPopup { get; init; }
    public IAsset? BridgeBlockerTutorialPopup { get; init; }
    public IAsset? SpecialItemTutorialPopup { get; init; }
    public IAsset? SuperBoosterTutorialPopup { get; init; }

    public IAsset VedevIvuveJokerTutorialPopup { get; init; } = Lesson("VedevIvuveJokerTutorial");
    public IAsset VedevIvuveBombTutorialPopup { get; init; } = Lesson("VedevIvuveFireworkTutorial");
    public IAsset VedevIvuveExtraSkateboardTutorialPopup { get; init; } = Lesson("VedevIvuveExtraSkateboardTutorial");

    public IAsset VedevIvuveGateBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveGateBlockerTutorial");
    public IAsset VedevIvuveChainBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveChainBlockerTutorial");
    public IAsset VedevIvuveIceBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveIceBlockerTutorial");
    public IAsset VedevIvuveHiddenShooterTutorialPopup { get; init; } = Lesson("VedevIvuveHiddenShooterTutorial");
    public IAsset VedevIvuveLockedQueueTutorialPopup { get; init; } = Lesson("VedevIvuveLockedQueueTutorial");
    public IAsset VedevIvuveConnectedShootersTutorialPopup { get; init; } = Lesson("VedevIvuveConnectedShootersTutorial");
    public IAsset VedevIvuveHiddenPixelTutorialPopup { get; init; } = Lesson("VedevIvuveMysteryCubesTutorial");
    public IAsset VedevIvuveMergedPixelBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveCubeBlockTutorial");
    public IAsset VedevIvuveColorChangingBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveColorChangingBlockerTutorial");
    public IAsset VedevIvuveCrateBlockerTutorialPopup { get; init; } = Lesson("VedevIvuveCrateTutorial");

    private static AddressableAsset Lesson(string address) => new(address);
}
