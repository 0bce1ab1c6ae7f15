using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Tools.Gallery;

/// <summary>The lobby's bar under plain pages, in all its states.</summary>
internal static class LobbyScenes
{
    [Template("lobby/bar")]
    private static SceneObject Bar() => Lobby(menu => menu.OpenPage(MenuManager.MainScreenIndex));

    /// <summary>Half way from one page to another; look at it after 0.1 seconds.</summary>
    [Template("lobby/bar-sliding")]
    private static SceneObject Sliding() => Lobby(menu =>
    {
        menu.OpenPage(MenuManager.MainScreenIndex);
        menu.OpenPageSlowly(MenuManager.MainScreenIndex + 1);
    });

    [Template("lobby/bar-locked")]
    private static SceneObject Locked() => Lobby(menu => menu.OpenPage(MenuManager.MainScreenIndex), lockedFrom: 3);

    /// <summary>For a player who has finished all levels.</summary>
    [Template("lobby/bar-rounds")]
    private static SceneObject Rounds() => Lobby(menu =>
    {
        menu.OpenPage(MenuManager.MainScreenIndex);
        SignalBus.Get<EnterEGTSignal>().Invoke();
    });

    /// <summary>A sale on the bar, a red dot on a button, and a cup that jumps to another one.</summary>
    [Template("lobby/signs")]
    private static SceneObject Signs()
    {
        QiroApplication.RootContainer.Instance<IStoreSaleService>(new Sale());
        var cup = new Picture("icons/cup") { Size = new(130) };
        var jump = new LobbyJumpToButtonElement(cup);
        var target = new Tile("icons/star") { Offset = new(420, 210), Badge = new("!"), Caption = "2d 4h" };
        var timer = new Label { Style = Lettering.On(Tone.Red, 60) };
        var ribbon = new Plate(new(Tone.Red) { Radius = 40, Lip = 10 }, "Ribbon") { Size = new(400, 110), Offset = new(0, -300), Content = [timer] };
        var animator = new SaleBadgeAnimator(ribbon);
        var lobby = Lobby(menu =>
        {
            menu.OpenPage(MenuManager.MainScreenIndex);
            jump.PlayAnimation().Forget();
        });
        lobby.Add(new Slot("Signs")
        {
            Inset = default,
            Content =
            [
                target, ribbon, animator, new StoreSaleBadgeView(animator, timer), new Slot("Jump") { Content = [cup, jump] },
                new Canvas { OverrideSorting = true, Order = 90 },
            ],
        });
        return lobby;
    }

    /// <summary>The real lobby with all that its upper edge can show.</summary>
    [Template("lobby/panel")]
    private static SceneObject Panel()
    {
        var game = QiroApplication.RootContainer;
        game.Instance<IStoreSaleService>(new Sale());
        AvatarScenes.DressPlayer();
        var star = new CommonScenes.FeatureData { Id = "star", TimeLeft = new() { Value = TimeSpan.FromMinutes(20) } };
        Templates.Register("star/icon", () => IconTile.Make("icons/star", new(), hasTimer: true));
        game.Resolve<IIconService>().ShowIcon(new AddressableAsset("star/icon"), star, IconContainerType.LobbyTop).Forget();
        return new Slot("Game")
        {
            Inset = default,
            Content = [new Later(() => UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen), 0.1f)],
        };
    }

    private sealed class Sale : IStoreSaleService
    {
        private readonly DateTime _end = Stage.Clock.UtcNow.AddHours(26);

        public DateTime? GetActiveSaleEndTimeUtc() => _end;

        public bool IsActiveSaleBadgeEnabled() => true;

        public bool TryStartSale() => false;

        public int GetRemainingSaleDurationInSeconds() => (int)(_end - Stage.Clock.UtcNow).TotalSeconds;

        public string GenerateEventId() => "";

        public void ShowOnOffers()
        {
        }

        public void CheckSaleFirstInitialized()
        {
        }
    }

    private static SceneObject Lobby(Action<MenuManager> open, int lockedFrom = 5) =>
        new Slot("Lobby") { Inset = default, Content = [new Opens(open, lockedFrom)] };

    private sealed class Opens(Action<MenuManager> open, int lockedFrom) : Component
    {
        protected override void OnStart()
        {
            NavigationMenuItemModel[] tabs =
            [
                new("Store", "icons/shop", "TAB_STORE", ShowsSales: true), new("Album", "icons/album", "TAB_ALBUM"), new("Home", "icons/home", "TAB_HOME"),
                new("Puzzle", "icons/calendar", "TAB_DAILY"), new("Team", "icons/team", "TAB_TEAM"),
            ];
            var screens = new Dictionary<string, Screen>();
            foreach (var (i, tab) in tabs.Index())
            {
                if (i < lockedFrom)
                    Open(new Page(tab.ScreenName), new Slot(tab.ScreenName) { Inset = default, Content = [new Valley(), new Headline(tab.ScreenName)] });
            }

            var bar = Templates.Create(UIData.TemplateFolder + MenuManager.MenuScreenName);
            Open(bar.Get<MenuScreen>()!, bar);
            open(new MenuManager(tabs, screens));

            void Open(Screen screen, SceneObject root)
            {
                if (!screen.HasOwner)
                    root.Add(screen);
                Owner.Add(root);
                screen.OnLoad();
                screen.SetSortingOrder(50 + screens.Count);
                screen.Activate(null);
                screens.Add(screen.GetName(), screen);
            }
        }
    }

    private sealed class Page(string name) : Screen
    {
        public override string GetName() => name;
    }
}
