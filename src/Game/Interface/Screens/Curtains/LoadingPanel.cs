using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Interface.Screens.Curtains;

/// <summary>The panel that covered the start is gone.</summary>
public sealed class OnLoadingPanelDestroySignal : Signal;

/// <summary>Covers the start of the game until the lobby or a level is ready, and shows how far it is.</summary>
public sealed class LoadingPanel(GenericProgressBar loadingProgressBar, PlayerIdDisplayer playerIdDisplayer) : Component
{
    public const string Template = "LoadingPanel";

    private readonly Subscriptions _login = new();

    [Template(Template)]
    public static SceneObject Build()
    {
        var bar = new ProgressBar { Size = new(760, 80), Dock = Side.Bottom, Offset = new(0, 330) };
        var progress = new GenericProgressBar { Bar = bar };
        progress.SetProgress(0);
        var playerId = PlayerIdDisplayer.OnScenery();
        (playerId.Dock, playerId.Offset) = (Side.Bottom, new(0, 90));
        var quote = new Label(name: "Quote")
        {
            Dock = Side.Bottom, Offset = new(0, 450), Size = new(860, 150), Style = Lettering.Edged(48) with { Wrap = true },
        };
        return new Slot("LoadingPanel")
        {
            Inset = default,
            Content =
            [
                new Canvas { OverrideSorting = true, Layer = SortingLayers.Curtain },
                new Valley(),
                Logo(), quote, new InspirationalQuoteController(quote), bar, playerId, progress, new LoadingPanel(progress, playerId),
            ],
        };
    }

    /// <summary>The game's name as it stands on the panel and the curtain.</summary>
    internal static Label Logo() => new("Oravine\nVale", "Logo")
    {
        Size = new(1000, 520), Dock = Side.Top, Offset = new(0, -150),
        Style = new()
        {
            Size = 230, Weight = FontWeight.Black, Wrap = false, LineSpacing = 0.82f,
            Gradient = new(Color.White, Tone.Yellow.Top),
            Material = new() { Outline = 18, OutlineColor = Tone.Violet.Outline, Shadow = 16, ShadowColor = Tone.Violet.Outline },
        },
    };

    public void SetProgress(float percentage) => loadingProgressBar.SetProgress(percentage);

    public void Deactivate() => Owner.Destroy();

    protected override void OnCreate()
    {
        Display.IsLoading = true;
        _login.On<OnAuthenticationFinishedSignal>(ShowPlayerId).On<OnProcessLoginResponseSignal>(ShowPlayerId);
        Subscriptions.Of(this).On<LoadingPanelDisableSignal>(Deactivate);
    }

    protected override void OnDestroy()
    {
        Display.IsLoading = false;
        _login.Clear();
        SignalBus.Get<OnLoadingPanelDestroySignal>().Invoke();
    }

    // Whichever signal of the login comes first names the player.
    private void ShowPlayerId()
    {
        _login.Clear();
        playerIdDisplayer.Activate(PlayerIdDisplayer.LoadingPanel, "loading");
    }
}
