using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>The curtain as the changers use it.</summary>
public sealed class CurtainManager
{
    private static Curtain Curtain => UIContainer.Instance!.Curtain;

    public Tween OpenCurtain() => Curtain.OpenCurtain();

    public Tween CloseCurtain() => Curtain.CloseCurtain();

    public void BlockInput() => UIContainer.Instance!.BlockInputPriority(this);

    /// <summary>The interface may have gone meanwhile, with a restart of the game.</summary>
    public void DontBlockInput() => UIContainer.Instance?.DontBlockInputPriority(this);
}
