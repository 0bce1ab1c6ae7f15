using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>
/// Keeps the lobby dark from the first window that greets the player until it takes taps again. Prizes fly between two windows, and
/// the lobby must not look free then.
/// </summary>
public sealed class GreetingShade(ILobbyFront lobby)
{
    private const float Darkness = 0.5f;
    private const float FadeSeconds = 0.25f;

    /// <param name="isOver">Whether the lobby takes taps again.</param>
    public async Task Show(Func<bool> isOver)
    {
        var root = UIContainer.Instance!;
        await Wait.Until(() => lobby.HasWindow || isOver(), root.DestroyToken);
        if (isOver())
            return;

        var shade = new Dim
        {
            Name = "Greeting shade", Tappable = false, Color = Palette.Dim.WithAlpha(Darkness), Alpha = 0,
            Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Screens, Order = OrderManager.AboveScreens }],
        };
        root.GeneralParent.Add(shade);
        shade.FadeTo(1, FadeSeconds).Unscaled();
        await Wait.Until(isOver, root.DestroyToken);
        Tweens.Kill(shade);
        await shade.FadeTo(0, FadeSeconds).Unscaled().Finished();
        shade.Destroy();
    }
}
