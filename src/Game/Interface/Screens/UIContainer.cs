using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Currency;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens.Bubbles;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Interface.Screens;

/// <summary>
/// The root of the interface. It holds the screens, the curtain above them and the currency panel between them, and
/// knows who keeps the player's taps away.
/// </summary>
public sealed class UIContainer(SceneObject generalParent, SceneObject systemParent, SceneObject popups) : Component
{
    public const string Template = "UI";

    private static readonly string[] StorePopUps = ["StorePopUp", "NewStorePopUp", "DynamicStorePopUp"];

    private readonly object _defaultLockKey = new();
    private UIData _uiData = null!;
    private IActionSequencerService? _queue;
    private bool _isDisplayFilled;
    private readonly HashSet<object> _inputBlockLocks = [];
    private readonly HashSet<object> _priorityBlockLocks = [];

    /// <summary>None while the interface does not stand.</summary>
    public static UIContainer? Instance { get; private set; }

    /// <summary>Parent of the screens. Features that fill the display hide it.</summary>
    public SceneObject GeneralParent => generalParent;

    /// <summary>Parent of what must never be hidden.</summary>
    public SceneObject SystemParent => systemParent;

    public Element ScreenRectTransform => (Element)Owner;

    public ScreenManager ScreenManager { get; private set; } = null!;

    public MenuManager MenuManager { get; private set; } = null!;

    public Curtain Curtain { get; private set; } = null!;

    public CurrencyVisualizerContainer CurrencyVisualizerContainer { get; private set; } = null!;

    public WarningNotificationManager WarningNotificationManager { get; private set; } = null!;

    [Template(Template)]
    public static SceneObject Build()
    {
        var general = new Slot("General") { Inset = default };
        var system = new Slot("System") { Inset = default };
        var popups = new Slot("Popups") { Inset = default, Content = [new PopupsContainer()] };
        return new Slot("UI")
        {
            Inset = default,
            Content =
            [
                general, popups, system, TextBubbleDisplayerManager.Build(), DynamicX2TextBubbleDisplayerManager.Build(),
                BubbleChestDisplayerManager.Build(),
                new UIContainer(general, system, popups),
            ],
        };
    }

    /// <summary>Whether anything that the player has to close stands before the lobby's pages, or is on its way in.</summary>
    public bool IsWindowOpen =>
        ScreenManager?.Peek()?.GetName() is not (null or MenuManager.LobbyScreen) || HasWindow(popups.Children);

    public bool IsStoreActive() => Array.Exists(StorePopUps, IsScreenActive);

    /// <summary>False also while the interface is being built.</summary>
    public bool IsScreenActive(string screen) => ScreenManager?.IsScreenActive(screen) == true;

    /// <summary>Hides the screens while a feature fills the display, except as long as a pop-up is open over it.</summary>
    /// <param name="isOpening">One is about to open.</param>
    internal void ArrangeScreens(bool isOpening = false) => generalParent.Active = !_isDisplayFilled || isOpening || ScreenManager.Peek() is PopUp;

    /// <summary>Whether the catalogue knows the screen, open or not.</summary>
    public bool IsScreenExist(string screenName) => _uiData.Has(screenName);

    /// <summary>The screen behind a tab of the lobby; false beyond the last tab.</summary>
    public bool TryGetNavigationModel(int index, out string screenName)
    {
        screenName = MenuManager.NavigationMenuItemModels.ElementAtOrDefault(index)?.ScreenName ?? "";
        return screenName.Length > 0;
    }

    /// <summary>Keeps all taps from the game until the same key lets them through again. Blocking twice needs one release.</summary>
    public void BlockInput(object? key = null)
    {
        _inputBlockLocks.Add(key ?? _defaultLockKey);
        Curtain.BlockInput();
    }

    public void DontBlockInput(object? key = null)
    {
        _inputBlockLocks.Remove(key ?? _defaultLockKey);
        if (_inputBlockLocks.Count == 0 && _priorityBlockLocks.Count == 0)
            Curtain.DontBlockInput();
    }

    /// <summary>Lets taps through, whatever ordinary locks are held.</summary>
    public void DontBlockInputSafe()
    {
        if (_priorityBlockLocks.Count == 0)
            Curtain.DontBlockInput();
    }

    public void BlockInputPriority(object key)
    {
        _priorityBlockLocks.Add(key);
        Curtain.BlockInput();
    }

    /// <summary>With the last of these locks taps come through, whatever ordinary locks are held.</summary>
    public void DontBlockInputPriority(object key)
    {
        _priorityBlockLocks.Remove(key);
        DontBlockInputSafe();
    }

    /// <summary>Builds a window or a lesson. While the lobby's queue brings one, a tap would only open something beneath it.</summary>
    public static async Task<LoadResult<SceneObject>> Instantiate(IAssetManager assets, IAsset asset, LogOptions logOptions, SceneObject? parent)
    {
        var load = assets.InstantiateAsync(asset, logOptions, parent);
        return load.IsCompleted || !assets.IsCached(asset) || Instance is not { _queue: { ActiveSequenceKind: SequenceKind.Lobby, RunningActionName: not null } } root
            ? await load
            : await root.Curtain.BlockWhile(load);
    }

    public void MakeUINotInteractable()
    {
        MenuManager.DeactivateSwipe();
        MenuManager.MakeMenuScreensNotInteractable();
        CurrencyVisualizerContainer.SetInteractable(false);
    }

    public void MakeUIInteractable()
    {
        MenuManager.ActivateSwipe();
        MenuManager.MakeMenuScreensInteractable();
        CurrencyVisualizerContainer.SetInteractable(true);
    }

    protected override void OnCreate()
    {
        Instance = this;
        var services = QiroApplication.RootContainer;
        _uiData = services.Resolve<UIData>();
        _queue = services.TryResolve<IActionSequencerService>();
        _uiData.CreateDictionary(services.Resolve<IConfigDefaultsService>());
        Curtain = Spawn<Curtain>(Curtain.Template);
        WarningNotificationManager = QiroApplication.RootContainer.Spawn(WarningNotificationManager.Template, systemParent).Get<WarningNotificationManager>()!;
        CurrencyVisualizerContainer = Spawn<CurrencyVisualizerContainer>(_uiData.CurrencyVisualizerContainer);
        var loader = services.Resolve<UILoader>();
        loader.Load();
        MenuManager = new(_uiData.NavigationMenuItemModels, loader.LoadedScreensById);
        MenuManager.PageMoved += CurrencyVisualizerContainer.OnPageMove;
        ScreenManager = services.Create<ScreenManager>(MenuManager);
        Subscriptions.Of(this)
            .On(SignalBus.Get<ToggleGeneralCanvasesVisibilitySignal>(), ToggleGeneralCanvasVisibility)
            .On(SignalBus.Get<UpdateSwipeMenuEnableStatusSignal>(), OnUpdateSwipeMenuEnableStatus)
            .On(SignalBus.Get<ShowOfflineFloatingMessageSignal>(), ShowOfflineFloatingMessage);
    }

    protected override void OnDestroy()
    {
        MenuManager?.Dispose();
        if (Instance == this)
            Instance = null;
    }

    // Asked in each frame in which something waits for it.
    private static bool HasWindow(IReadOnlyList<SceneObject> popups)
    {
        for (var i = 0; i < popups.Count; i++)
        {
            if (popups[i].IsActive && popups[i].Get<PopupViewBase>() is { IsClosed: false, IsWindow: true })
                return true;
        }

        return false;
    }

    private T Spawn<T>(string template) where T : Component => QiroApplication.RootContainer.Spawn(template, generalParent).Get<T>()!;

    private void ToggleGeneralCanvasVisibility(bool value)
    {
        _isDisplayFilled = !value;
        ArrangeScreens();
    }

    /// <summary>Tapping again while the message can be read does not start it anew.</summary>
    private void ShowOfflineFloatingMessage(FloatingMessageType type)
    {
        if (!WarningNotificationManager.IsShown)
            WarningNotificationManager.Show(OfflineFloatingMessage.Of(type));
    }

    private void OnUpdateSwipeMenuEnableStatus(bool isEnabled) => MenuManager.IsSwipeEnabled = isEnabled;
}
