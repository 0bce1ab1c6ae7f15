using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelScreen;

namespace Oravine.Game.Play.Leaving;

/// <summary>
/// Ends a lost attempt: another try, home, or after all on with it. A tap beside it leads back to where the player came from.
/// </summary>
public sealed class FailScreen(Label price) : PopUp
{
    public const string Name = "FailScreen";

    private readonly FailScreenContentFlow _flow = new([LifeFailScreenContent.Build()]);
    private readonly Slot _banner = new("Special offer") { Dock = Side.Bottom, Offset = new(0, 150), Size = new(BundleCards.RowWidth, 384) };
    private PlayOnOffer _offer = null!;
    private AreYouSureBannerService _banners = null!;

    private static ILevelAnalyticsService? Analytics => ServiceLocator.Get<ILevelAnalyticsService>();

    [Inject]
    public void Inject(PlayOnOffer offer, AreYouSureBannerService banners) => (_offer, _banners) = (offer, banners);

    public override string GetName() => Name;

    public override void OnLoad()
    {
        base.OnLoad();
        GetBelow<Dim>()!.Clicked += OnCloseButtonDown;
        Owner.Add(_banner);
    }

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _flow.PrepareContentFlow();
        price.Text = Localisation.Number(_offer.Price);
        GetBelow<Panel>()!.Headline!.Text = LevelName.Current;
        MusicManager.Instance?.StopGameMusic();
        ShowBundle();
        // An open pop-up may be opened again.
        SignalBus.Get<StorePurchaseClaimedSignal>().Unsubscribe(ShowBundle);
        SignalBus.Get<StorePurchaseClaimedSignal>().Subscribe(ShowBundle);
    }

    protected override void OnClosing()
    {
        MusicManager.Instance?.ContinueGameMusic();
        SignalBus.Get<StorePurchaseClaimedSignal>().Unsubscribe(ShowBundle);
        base.OnClosing();
    }

    protected override void OnDestroy()
    {
        SignalBus.Get<StorePurchaseClaimedSignal>().Unsubscribe(ShowBundle);
        base.OnDestroy();
    }

    /// <summary>Another offer takes the place of one that was bought.</summary>
    private void ShowBundle()
    {
        foreach (var shown in _banner.Children.ToList())
            shown.Destroy();
        if (_banners.FindOffer() is { } offer)
        {
            var card = BundleCards.Large(offer, new BundleController(offer).OnPurchaseButtonDown);
            _banner.Add(card);
            card.PopIn();
        }
    }

    /// <summary>Shows what will be lost before the player leaves; playing on skips that step.</summary>
    private void Press(ButtonType button, Action action)
    {
        GameStatsManager.Instance.OnFailScreenButtonSelection(button, _flow.GetCurrentContentFlowName());
        Analytics?.SendFailScreenButtonChosenOldStat(button, _flow.GetCurrentContentFlowName());
        if (button == ButtonType.PLAYON)
            action();
        else
            _flow.ActivateNextStep(action);
    }

    private void PlayOn()
    {
        if (!_offer.TryUse())
            return;
        var screens = UIContainer.Instance!.ScreenManager;
        screens.CloseScreen(Name);
        screens.CloseScreen(PlayOnScreenLifeSystem.Name);
    }

    private void GoHome()
    {
        new QuitLevelCommand().Execute();
        Interstitials.Leave(InterstitialAdTrigger.LevelFail, new ReturnToLobbyCommand(ButtonLocation.FailScreenHomeButton).Execute);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var price = new Label { Style = Lettering.On(Tone.Violet, 52) };
        var popUp = new FailScreen(price);
        var playOn = new SmallButton(Text.Of("PLAY_ON"), () => popUp.Press(ButtonType.PLAYON, popUp.PlayOn)) { Size = new(500, 144), Spends = true };
        playOn.Face.Add(new Picture("icons/coin") { Size = new(64), MinSize = new(64) });
        playOn.Face.Add(price);
        var home = new SmallButton(default, () => popUp.Press(ButtonType.HOME, popUp.GoHome), Tone.Blue, "icons/home") { Size = new(160, 132), Icon = { Size = new(100) } };
        var restart = new BigButton(
            Text.Of("TRY_AGAIN"), () => popUp.Press(ButtonType.RESTART, new RestartCommand(ButtonLocation.FailScreenRestartButton, ServiceLocator.Get<GameStateManager>()!.GameState).Execute))
        { Size = new(700, 208) };
        return MessageLayout.Build(
            popUp, Name, "-", null, [.. popUp._flow.Views, new Row(24) { Content = [home, playOn] }, restart]);
    }
}
