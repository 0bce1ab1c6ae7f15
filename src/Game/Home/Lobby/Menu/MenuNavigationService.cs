using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>What features ask of the lobby's pages and tabs. Without an interface it answers false and does nothing.</summary>
public interface IMenuNavigationService : ILobbyFront
{
    void EnableSwipe();

    void DisableSwipe();

    void EnableMenuItems();

    void DisableMenuItems();

    bool IsInScreen(int screenIndex);
}

public sealed class MenuNavigationService(IPopupService popups) : IMenuNavigationService
{
    public bool IsInMainScreen => Menu?.IsInMainScreen == true;

    public bool HasWindow => IsCoveredByScreen || popups.PopupsContainer?.Children.Any(IsWindow) == true;

    private static MenuManager? Menu => UIContainer.Instance?.MenuManager;

    private static bool IsCoveredByScreen => UIContainer.Instance?.ScreenManager is { } screens && screens.Peek() is { } top
        && (top is PopUp || screens.IsScreenActive(MenuManager.LobbyScreen) && top.GetName() != MenuManager.LobbyScreen);

    public void EnableSwipe() => SetSwipe(true);

    public void DisableSwipe() => SetSwipe(false);

    public void EnableMenuItems() => SetMenuItems(true);

    public void DisableMenuItems() => SetMenuItems(false);

    public bool IsInScreen(int screenIndex) => Menu?.IsInScreen(screenIndex) == true;

    private static bool IsWindow(SceneObject popup) => popup.IsActive && popup.Get<PopupViewBase>() is { IsClosed: false, IsWindow: true };

    private static void SetSwipe(bool value)
    {
        if (Menu is { } menu)
            menu.IsSwipeEnabled = value;
    }

    private static void SetMenuItems(bool value)
    {
        if (Menu is { } menu)
            menu.AreMenuItemsEnabled = value;
    }
}

[RootInstaller]
public sealed class MenuServicesInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Transient<MenuSwipeService>().AsInterfaces();
        bind.Single<MenuNavigationService>().AsInterfaces();
    }
}
