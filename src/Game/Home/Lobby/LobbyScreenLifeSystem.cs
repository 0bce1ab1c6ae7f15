using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Collection;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby;

/// <summary>Home: the path of levels with the player's place on it, and the button that plays the next.</summary>
public sealed class LobbyScreenLifeSystem(IReadOnlyList<IScreenElement> parts, IReadOnlyList<Label> steps) : Screen
{
    private const float CoinsDelay = 0.4f;

    private int _shownProgress = int.MaxValue;

    public override string GetName() => MenuManager.LobbyScreen;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open lobby may be opened again.
        OnClosing();
        base.Activate(screenArguments);
        foreach (var part in parts)
            part.Activate();
        ServiceLocator.Get<LobbyNotificationManager>()?.UpdateAll();
        CollectRewards().Forget();
        var progress = PlayerData.CurrentProgress;
        for (var i = 0; i < steps.Count; i++)
            steps[i].Text = $"{progress + 1 + i}";
        // The step on which the player stands jumps for joy when it is a new one.
        if (progress > _shownProgress)
            steps[0].Parent!.PunchScale(new(0.18f), 0.7f, swings: 5).Delay(CoinsDelay).Unscaled();
        _shownProgress = progress;
    }

    public override void OnPageSelected(string impressionSource) => AppCycleAnalyticsService.Instance.SendOnLobbyView(impressionSource, "default");

    protected override void OnClosing()
    {
        foreach (var part in parts)
            part.Deactivate();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    // They fly when the player can see them.
    private async Task CollectRewards()
    {
        var root = UIContainer.Instance!;
        await Wait.Until(() => !root.Curtain.BlocksInput, DestroyToken);
        await Wait.Seconds(CoinsDelay, DestroyToken);
        if (!IsShown)
            return;
        root.CurrencyVisualizerContainer.CollectCoins(steps[0].WorldPosition);
        root.CurrencyVisualizerContainer.CollectLife(steps[0].WorldPosition);
    }

    [Template(UIData.TemplateFolder + MenuManager.LobbyScreen), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var playButton = new PlayButton();
        (playButton.Button.Dock, playButton.Button.Offset) = (Side.Bottom, new(0, 337));

        var plant = new PlantLobbyButton();
        var noAds = new NoAdsPurchaseButton();
        var collection = new CollectionNavigationItemView();

        var now = new Label { Inset = new(0, 0, 0, 24), Style = Lettering.OneLine(104, FontWeight.Black) };
        var steps = new List<Label> { now };
        var darkener = BackGroundManager.MakeDarkener();
        return new Slot("Lobby")
        {
            Inset = default,
            Content =
            [
                Scenery.Stretched("backgrounds/lobby-sky"),
                new Scenery("backgrounds/lobby-sun"), new Scenery("backgrounds/lobby-cloud-1"), new Scenery("backgrounds/lobby-cloud-2"),
                new Scenery("backgrounds/lobby-hills-far"), new Scenery("backgrounds/lobby-hills-middle"), new Scenery("backgrounds/lobby-hills-near"),
                new Scenery("backgrounds/lobby-path"), darkener, new BackGroundManager(darkener),
                Step(steps, -26, 1402, 162, 148), Step(steps, 50, 1130, 150, 136), Step(steps, 18, 855, 138, 126),
                new Button("Now", PlayButton.Play)
                {
                    Anchor = Side.Bottom, Offset = new(150, 779), Size = new(234, 194),
                    Content = [new Plate(new(Tone.Red) { Radius = 72, Lip = 24, Rim = 14, Drop = 10 }) { Inset = default, Content = [now] }],
                },
                playButton.Button, .. LobbyIcons.Places([plant.Tile, noAds.Tile], [collection.Tile]),
                new LobbyScreenLifeSystem([playButton, plant, noAds, collection], steps)
                {
                    CurrencyPanelVisibility = new(ShowCoin: true, ShowLife: true, ShowSettings: true, ShowTopBadges: true),
                },
            ],
        };
    }

    private static Plate Step(List<Label> steps, float x, float y, float width, float height)
    {
        var number = new Label { Inset = new(0, 0, 0, 14), Style = Lettering.OneLine(height / 2.2f, FontWeight.Black), Color = Palette.Violet };
        steps.Add(number);
        return new(new(Palette.Paper, Palette.Mist) { LipColor = Engine.Graphics.Color.Hex("#B3A2E6"), Radius = 48, Lip = 14, Drop = 12 }, "Step")
        {
            Anchor = Side.Bottom, Offset = new(x, Display.Height - y), Size = new(width, height), Content = [number],
        };
    }
}
