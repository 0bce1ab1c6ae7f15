using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Play.Levels.Tutorials;

/// <summary>The views of the tutorials that the configuration can place in a level.</summary>
public sealed class InLevelTutorialSettings
{
    public IAsset GameplayTutorialPrefab { get; } = new AddressableAsset("VI_Tutorial_First_Level");

    public IAsset HolderTutorialPrefab { get; } = new AddressableAsset("VedevIvuveHolderTutorial");
}
