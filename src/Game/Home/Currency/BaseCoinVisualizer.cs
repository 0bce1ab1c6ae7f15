using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Currency;

/// <summary>Shows the player's coins.</summary>
public abstract class BaseCoinVisualizer : Component, IScreenElement
{
    public abstract void Activate();

    public abstract void Deactivate();

    /// <summary>The player pressed it to have more coins.</summary>
    public sealed class CoinVisualizerClickedSignal : Signal;
}
