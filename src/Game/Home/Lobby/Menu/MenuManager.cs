using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>A tab of the lobby's bar. Its place in the list is the index of its page; an inactive one has no page.</summary>
/// <param name="WaitsForActions">Whether the tab is deaf while something else has the player's attention.</param>
/// <param name="ShowsSales">Whether the tab tells of the store's sales.</param>
/// <param name="Notification">Decides when the tab has a red dot; without it, never.</param>
public sealed record NavigationMenuItemModel(
    string ScreenName, string Icon, string TextKey, bool IsActive = true, bool WaitsForActions = false, bool ShowsSales = false,
    Func<Element, Component>? Notification = null);

/// <summary>The lobby: a row of full-screen pages side by side, with a bar of tabs below. Pages change by tabs and by code.</summary>
public sealed class MenuManager : IDisposable
{
    public const string LobbyScreen = "LobbyScreenLifeSystem";
    public const string MenuScreenName = "MenuScreen";
    public const int CardsScreenIndex = 1;
    public const int MainScreenIndex = 2;
    public const int DailyScreenIndex = 3;

    /// <summary>What a page is told when the player came by its tab.</summary>
    public const string NavigationBar = "navigation_bar";

    private const float PageGap = 48;
    private const float SlideDuration = 0.5f;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<SwipeMenuItem> _pages = [];
    private Tween? _slide;
    private float _position;
    private int _lastAnnouncedPage;
    private (int Left, int Right) _visible = (-1, -1);

    public MenuManager(IReadOnlyList<NavigationMenuItemModel> items, IReadOnlyDictionary<string, Screen> loadedScreens)
    {
        NavigationMenuItemModels = items;
        for (var i = 0; i < items.Count; i++)
        {
            if (!items[i].IsActive || !loadedScreens.TryGetValue(items[i].ScreenName, out var screen))
                continue;
            var page = new SwipeMenuItem(i, screen, this);
            screen.Owner.Add(page);
            _pages.Add(page);
        }

        MenuScreen = loadedScreens.GetValueOrDefault(MenuScreenName) as MenuScreen;
        MenuScreen?.CreateTabs(this);
        _subscriptions.On(SignalBus.Get<OpenLobbyScreenSignal>(), OpenLobby);
        Display.Resized += Arrange;
    }

    /// <summary>The place of the pages while they move: 2.5 is half way between the pages 2 and 3.</summary>
    public event Action<float>? PageMoved;

    public IReadOnlyList<NavigationMenuItemModel> NavigationMenuItemModels { get; }

    /// <summary>The bar with the tabs.</summary>
    public MenuScreen? MenuScreen { get; }

    public int CurrentScreenIndex { get; private set; } = 1;

    public bool IsInMainScreen => CurrentScreenIndex == MainScreenIndex;

    public bool IsDailyMenuScreen => CurrentScreenIndex == DailyScreenIndex;

    /// <summary>Whether the player may swipe. For features that ask for it: no page follows a finger.</summary>
    public bool IsSwipeEnabled { get; set; } = true;

    /// <summary>Whether the tabs react.</summary>
    public bool AreMenuItemsEnabled { get; set; } = true;

    public void Dispose()
    {
        _subscriptions.Clear();
        Display.Resized -= Arrange;
    }

    public bool IsInScreen(int screenIndex) => screenIndex == CurrentScreenIndex;

    public bool HasPage(int pageIndex) => _pages.Exists(page => page.PageIndex == pageIndex);

    public bool CheckIfItIsMenuScreen(string screenName) => _pages.Exists(page => page.Screen.GetName() == screenName);

    /// <summary>The index of a page, or -1.</summary>
    public int GetPageNumberByName(string pageName)
    {
        for (var i = 0; i < NavigationMenuItemModels.Count; i++)
        {
            if (NavigationMenuItemModels[i].ScreenName == pageName)
                return i;
        }

        return -1;
    }

    public Screen? GetCurrentScreen() => _pages.Find(page => page.PageIndex == CurrentScreenIndex)?.Screen;

    /// <summary>Shows a page at once.</summary>
    public void OpenPage(int pageIndex)
    {
        _slide?.Kill();
        Place(pageIndex);
        Select(pageIndex, "app_loaded");
        Announce(pageIndex);
        CurrentScreenIndex = pageIndex;
    }

    /// <summary>Slides to a page, from wherever the pages are now.</summary>
    public Tween OpenPageSlowly(int pageIndex)
    {
        var from = _slide is { IsActive: true } ? _position : CurrentScreenIndex;
        _slide?.Kill();
        CurrentScreenIndex = pageIndex;
        Announce(pageIndex);
        Select(pageIndex, NavigationBar);
        _slide = Tween.To(from, pageIndex, SlideDuration, Place).Ease(Ease.OutCubic).Unscaled()
            .OnComplete(() => _pages.Find(page => page.PageIndex == pageIndex)?.Screen.OnPageMoveCompleted());
        return _slide;
    }

    /// <summary>Activates the other pages and the bar, and slides to the named page; null when it is none.</summary>
    public Tween? SlideTo(string screen, ScreenArguments? args)
    {
        if (_pages.Find(page => page.Screen.GetName() == screen) is not { } target)
            return null;
        foreach (var page in _pages.Where(page => page != target))
            page.Screen.Activate(args);
        MenuScreen?.Activate(args);
        return OpenPageSlowly(target.PageIndex);
    }

    /// <summary>All but the lobby's own page, which the screen manager opens after them.</summary>
    public void ActivateAndSetOrderOfAllMenuScreens(ScreenArguments? args, ScreenManager screenManager)
    {
        foreach (var page in _pages.Where(page => page.Screen.GetName() != LobbyScreen))
        {
            screenManager.SetSortOrder(page.Screen);
            page.Screen.Activate(args);
        }

        _visible = (-1, -1);
    }

    public void OpenAndSetOrderMenuPanel(string screen, ScreenArguments? args, ScreenManager screenManager)
    {
        if (MenuScreen is { } bar)
        {
            screenManager.SetSortOrder(bar);
            bar.Activate(args);
        }

        OpenPage(GetPageNumberByName(screen));
    }

    /// <summary>The lobby goes as a whole: with one page go the others and the bar.</summary>
    public void CheckIfItIsMenuScreenAndDeactivateMenuScreens(string screenName, CloseScreenArguments closeScreenArguments)
    {
        if (!CheckIfItIsMenuScreen(screenName))
            return;
        MenuScreen?.Deactivate(closeScreenArguments);
        for (var i = _pages.Count - 1; i >= 0; i--)
        {
            if (_pages[i].Screen.GetName() != screenName)
                _pages[i].Screen.Deactivate(closeScreenArguments);
        }
    }

    public void MakeMenuScreensInteractable() => _pages.ForEach(static page => page.Screen.SetInteractable(true));

    public void MakeMenuScreensNotInteractable() => _pages.ForEach(static page => page.Screen.SetInteractable(false));

    public void SetCanvasAlphaToOneOfMenuScreens() => _pages.ForEach(page => page.Screen.SetCanvasAlphaOne());

    public void SetCanvasAlphaToZeroOfMenuScreens() => _pages.ForEach(page => page.Screen.SetCanvasAlphaZero());

    /// <summary>Lets the player use the bar, and swipe.</summary>
    public void ActivateSwipe() => SetSwipe(true);

    public void DeactivateSwipe() => SetSwipe(false);

    public void ActivateActiveMode() => IsSwipeEnabled = true;

    /// <summary>Brings the bar back.</summary>
    public void ActivateActiveModeNow()
    {
        MenuScreen?.ActivateVisual();
        IsSwipeEnabled = true;
    }

    /// <summary>Hides the bar, for a page that needs the whole display.</summary>
    public void ActivateRestingModeNow()
    {
        MenuScreen?.DeactivateVisual();
        IsSwipeEnabled = false;
    }

    // Pages change by their tabs and by code only; a drag on one is heard, but moves nothing.
    public void OnBeginDrag(Vector2 position, int pageIndex) { }

    public void OnDrag(Vector2 position, int pageIndex) { }

    public void OnEndDrag(Vector2 position, int pageIndex) { }

    private void SetSwipe(bool isEnabled)
    {
        IsSwipeEnabled = isEnabled;
        MenuScreen?.SetInteractable(isEnabled);
    }

    private void OpenLobby() => OpenPageSlowly(MainScreenIndex);

    private void Place(float position)
    {
        _position = position;
        ShowPagesAt(position);
        Arrange();
    }

    /// <summary>Puts the pages side by side; a window that changes its width moves them.</summary>
    private void Arrange()
    {
        foreach (var page in _pages)
            page.Screen.CanvasGroup.Offset = new((Display.Size.X + PageGap) * (page.PageIndex - _position), 0);
        PageMoved?.Invoke(_position);
    }

    /// <summary>Only the pages that can be seen are drawn and take taps.</summary>
    private void ShowPagesAt(float position)
    {
        var visible = ((int)position, (int)MathF.Ceiling(position));
        if (visible == _visible)
            return;
        _visible = visible;
        foreach (var page in _pages)
        {
            if (page.PageIndex == visible.Item1 || page.PageIndex == visible.Item2)
            {
                page.Screen.SetCanvasAlphaOne();
                continue;
            }

            page.Screen.OnPageInvisible();
            page.Screen.SetCanvasAlphaZero();
        }
    }

    private void Select(int pageIndex, string impressionSource)
    {
        foreach (var page in _pages)
        {
            if (page.PageIndex == pageIndex)
                page.SelectItem(impressionSource);
            else
                page.DeselectItem();
        }
    }

    private void Announce(int pageIndex)
    {
        MenuScreen?.UpdateIcons(pageIndex);
        if (pageIndex != _lastAnnouncedPage)
            SignalBus.Get<NavigationMenuChangedSignal>().Invoke(pageIndex);
        _lastAnnouncedPage = pageIndex;
    }
}
