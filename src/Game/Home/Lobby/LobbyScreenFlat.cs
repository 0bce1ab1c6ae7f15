/*
 * Assembles a lobby from its background, play button, feature icons and scenarios, and starts and
 * stops them as a group. A derived lobby sets its scenarios, then calls Compose, which also
 * gathers the icon widgets into _parts. On opening, Activate stops whatever still runs; the
 * derived lobby then calls ActivateContentsPacks to choose the layout and ActivateModules to start
 * the widgets. OnClosing is the counterpart of ActivateModules and serves reopening, closing and
 * destruction alike. Between these, an arriving collectible makes the play button punch, sparkle
 * and sound.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store.PiggyBank;
using Oravine.Game.Home.Collection;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Home.Plants;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby;

/// <summary>What all lobbies share: a background, the play button in front of it, and the buttons of features around.</summary>
public abstract class LobbyScreenFlat : LobbyScreen
{
    private const string GoldenTileToggle = "new_overflow_calendric_gae_450";
    private const float PunchScale = 1.15f;
    private const float PunchSeconds = 0.07f;

    private readonly PlantLobbyButton _plant = new();
    private readonly CollectionNavigationItemView _collection = new();
    private readonly NoAdsPurchaseButton _noAdsPurchaseButton = new();
    private readonly ParticleSystem _playButtonParticleSystem = new()
    {
        PlaysOnEnable = false, Duration = 0.6f, Bursts = [new(0, 16)], Shape = new CircleShape(180, 120), Life = (0.35f, 0.6f),
        StartSpeed = (260, 520), Drag = 3, StartSize = (20, 38), StartColor = Palette.Cream, SizeOverLife = Curve.Linear(0, 1, 1, 0),
    };

    /// <summary>
    /// Filled by Compose and walked by ActivateModules and OnClosing. The play button and the
    /// no-ads button are not taken from here but are started and stopped by name.
    /// </summary>
    private IReadOnlyList<IScreenElement> _parts = [];
    private LobbyNotificationManager _notifications = null!;
    private IVibrationManager _vibration = null!;
    /// <summary>
    /// Kept so that the next arrival can stop a punch that is still running.
    /// </summary>
    private Sequence? _collectibleArrivedSequence;

    protected LobbyScreenFlat() => CurrencyPanelVisibility = new(ShowCoin: true, ShowLife: true, ShowSettings: true, ShowTopBadges: true);

    /// <summary>Dims the lobby behind what a tutorial points at. It is gone whenever the lobby opens.</summary>
    public Element TutorialImage { get; } = new Dim { Name = "Tutorial dim", Active = false };

    protected Slot BackgroundContainer { get; } = new("Background") { Inset = default };

    protected IConfigDefaultsService ConfigDefaults { get; private set; } = null!;

    protected IContentBlockService ContentBlocks { get; private set; } = null!;

    protected IContentPacksDataController ContentPacks { get; private set; } = null!;

    protected IContentBlockBackgroundController BackgroundController { get; private set; } = null!;

    protected bool IsGoldenTileToggleOn => ConfigDefaults.GetToggle(GoldenTileToggle, false);

    /// <summary>
    /// Either toggle is enough to give the lobby golden tiles.
    /// </summary>
    protected bool HasGoldenTiles => IsGoldenTileToggleOn || ConfigDefaults.GetToggle(UIData.NewLobbyToggle, false);

    [Inject]
    public void Inject(
        IConfigDefaultsService configDefaults, IContentBlockService contentBlocks, IContentPacksDataController contentPacks,
        IContentBlockBackgroundController backgrounds, LobbyNotificationManager notifications, IVibrationManager vibration) =>
        (ConfigDefaults, ContentBlocks, ContentPacks, BackgroundController, _notifications, _vibration) =
        (configDefaults, contentBlocks, contentPacks, backgrounds, notifications, vibration);

    /// <summary>
    /// This resets the lobby but starts no widget. The derived class must call
    /// ActivateContentsPacks and ActivateModules afterwards, or the play button and the icons stay
    /// inactive.
    /// </summary>
    public override void Activate(ScreenArguments? screenArguments)
    {
        // An open lobby may be opened again.
        OnClosing();
        TutorialImage.Active = false;
        base.Activate(screenArguments);
    }

    public override void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        base.DeactivateNow(closeScreenArguments);
        GoldenTileProgress?.Deactivate();
        // ActivateModules sends the same signal, so listeners hear of the icons both when the
        // lobby starts them and when it goes.
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    /// <summary>The whole lobby, with what sets this one apart between its background and its buttons.</summary>
    protected SceneObject Compose(params SceneItem[] own)
    {
        var button = PlayButton.Button;
        (button.Dock, button.Offset) = (Side.Bottom, new(0, 318));
        button.Add(new ParticleElement(_playButtonParticleSystem, "Arrival"));
        var darkener = BackGroundManager.MakeDarkener();
        var icons = LobbyIcons.Places([_plant.Tile, _noAdsPurchaseButton.Tile], [_collection.Tile]);
        // What a widget keeps for its own shows, such as the gifts of a chest, waits for the widget.
        _parts = [_plant, _collection, .. icons.GetAllBelow<Component>(inactive: true).OfType<IScreenElement>()];
        var lobby = new Slot("Lobby")
        {
            Inset = default, Content = [BackgroundContainer, darkener, new BackGroundManager(darkener), .. own, button, icons, TutorialImage],
        };
        // The scenarios must be set before this runs, since one assigned later would not become
        // part of the lobby. Those left null are skipped by OfType.
        foreach (var scenario in new[] { RegularProgressScenario, EligibleEgtScenario, JoinEgtScenario, EgtProgressScenario }.OfType<ScenarioBase>())
            lobby.Add(scenario);
        lobby.Add(this);
        lobby.Add(new IconsReader());
        return lobby;
    }

    /// <summary>Lays the lobby and its bar out for how far the player has come.</summary>
    protected void ActivateContentsPacks()
    {
        var bar = UIContainer.Instance!.MenuManager.MenuScreen!;
        // Levels ahead lead to the regular scenario, and so does being eligible for rounds while
        // no future content is known. With the content at its end, eligibility and future content
        // together reach the second branch. When no branch fits, the layout and the sign stay as
        // they were.
        if (!ContentBlocks.IsEndOfContent || (ContentBlocks.IsEligibleToEnterEGT && !ContentPacks.ThereIsFutureContent))
        {
            bar.ActivateNormalLayout();
            RegularProgressScenario.ExecuteSafe();
        }
        else if (ContentBlocks.IsEligibleToEnterEGT)
        {
            bar.ActivateNormalLayout();
            EligibleEgtScenario.ExecuteSafe();
        }
        else if (ContentBlocks.IsAlreadyEnteredEGT)
        {
            bar.ActivateEgtLayout();
            EgtProgressScenario.ExecuteSafe();
        }
    }

    /// <summary>
    /// Call this after the background and the layout stand. OnClosing undoes the activation of the
    /// play button, the no-ads button and the parts.
    /// </summary>
    protected void ActivateModules()
    {
        PlayButton.Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.Lobby);
        // The piggy bank is searched for below this screen, inactive objects included, and a lobby
        // without one passes over the line.
        GetBelow<LobbyScreenPiggyBank>(inactive: true)?.Initialize(PiggyBankData.ShouldShowButtonAtLobby(), PiggyBankData.IsPiggyBankFull(), PiggyBankData.Coins);
        _noAdsPurchaseButton.Initialize();
        if (HasGoldenTiles)
            GoldenTileProgress?.Initialize();
        foreach (var part in _parts)
            part.Activate();
        _notifications.UpdateAll();
        SignalBus.Get<LegacyIconStateChangedSignal>().Invoke();
    }

    protected void SetGoldenTileProgressActive(bool isActive)
    {
        // This switches the object that owns the widget, not the widget alone. The lookup includes
        // inactive objects, so a bar that was hidden can still be found and shown again.
        if (GoldenTileProgress is { } widget)
            widget.Owner.Active = isActive;
    }

    protected override void OnCreate() =>
        Subscriptions.Of(this).On(add => EventManager.CollectibleArrived += add, remove => EventManager.CollectibleArrived -= remove, OnCollectibleArrived);

    /// <summary>
    /// May run before the first activation and several times in a row, because Activate and
    /// OnDestroy call it too. Whatever is added here must bear being stopped while it is already
    /// stopped.
    /// </summary>
    protected override void OnClosing()
    {
        PlayButton.Deactivate();
        _noAdsPurchaseButton.Deactivate();
        foreach (var part in _parts)
            part.Deactivate();
    }

    protected override void OnDestroy()
    {
        OnClosing();
        base.OnDestroy();
    }

    private void OnCollectibleArrived()
    {
        var button = PlayButton.Button;
        // Two sequences would pull at the same scale. A punch cut short may leave the button
        // enlarged, but the new one ends at 1 and so restores it.
        _collectibleArrivedSequence?.Kill();
        // Up to 1.15 and back takes 0.07 seconds each way, 0.14 in all, and unscaled time keeps
        // that pace when the game's clock is slowed or paused.
        _collectibleArrivedSequence = new Sequence().Append(button.ScaleTo(PunchScale, PunchSeconds)).Append(button.ScaleTo(1, PunchSeconds)).Unscaled().LinkTo(this);
        _vibration.VibrateWithId(1);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.LotusArrived);
        _playButtonParticleSystem.Play();
    }
}
