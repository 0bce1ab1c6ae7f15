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
public sealed class LobbyScreenLifeSystem(IReadOnlyList<IScreenElement> parts, LevelPath path, PlayButton playButton) : Screen
{
    private const float JumpDelay = 0.4f;

    private int _shownProgress = int.MaxValue;

    public PlayButton PlayButton => playButton;

    public override string GetName() => MenuManager.LobbyScreen;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open lobby may be opened again.
        OnClosing();
        base.Activate(screenArguments);
        foreach (var part in parts)
            part.Activate();
        ServiceLocator.Get<LobbyNotificationManager>()?.UpdateAll();
        var progress = PlayerData.CurrentProgress;
        path.Show(progress);
        // The step on which the player stands jumps for joy when it is a new one.
        if (progress > _shownProgress)
            path.Now.PunchScale(new(0.18f), 0.7f, swings: 5).Delay(JumpDelay).Unscaled();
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

    [Template(UIData.TemplateFolder + MenuManager.LobbyScreen), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        var playButton = new PlayButton();
        (playButton.Button.Dock, playButton.Button.Offset) = (Side.Bottom, new(0, 318));

        var plant = new PlantLobbyButton();
        var noAds = new NoAdsPurchaseButton();
        var collection = new CollectionNavigationItemView();

        var path = new LevelPath();
        var darkener = BackGroundManager.MakeDarkener();
        return new Slot("Lobby")
        {
            Inset = default,
            Content =
            [
                new Valley(), darkener, new BackGroundManager(darkener),
                path, playButton.Button,
                new PlayArea { Content = LobbyIcons.Places([plant.Tile, noAds.Tile], [collection.Tile]) },
                new LobbyScreenLifeSystem([playButton, plant, noAds, collection], path, playButton)
                {
                    CurrencyPanelVisibility = new(ShowCoin: true, ShowLife: true, ShowSettings: true, ShowTopBadges: true),
                },
            ],
        };
    }
}
