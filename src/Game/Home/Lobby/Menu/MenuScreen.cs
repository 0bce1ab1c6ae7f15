using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Ads;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Lobby.Menu;

/// <summary>The bar at the foot of the lobby, with a tab for each page.</summary>
public sealed class MenuScreen : Screen
{
    private const int BehindPages = 40;

    private readonly Subscriptions _subscriptions = new();
    private readonly List<NavigationMenuItem> _items = [];
    private TabBar _bar = null!;

    public IReadOnlyList<NavigationMenuItem> Items => _items;

    /// <summary>The id by which tutorials find the tab of a page.</summary>
    public static string TargetOf(string screenName) => $"tab_{screenName}";

    public override string GetName() => MenuManager.MenuScreenName;

    /// <summary>Makes the tabs of a lobby. One whose page does not stand is locked, but keeps its place.</summary>
    public void CreateTabs(MenuManager menu)
    {
        var models = menu.NavigationMenuItemModels;
        _bar = new([.. models.Select(model => new Tab(model.Icon, Text.Of(model.TextKey)))], MenuManager.MainScreenIndex);
        for (var i = 0; i < models.Count; i++)
            _items.Add(CreateTab(menu, i));
        _bar.Add(new BannerSpace());
        CanvasGroup.Add(new PlayArea { _bar });
    }

    /// <summary>Shows the page that was chosen.</summary>
    public void UpdateIcons(int pageIndex)
    {
        _bar.Chosen = pageIndex;
        foreach (var item in _items)
            item.UpdateIcon(pageIndex);
    }

    /// <summary>The look of the bar for a player who plays in rounds.</summary>
    public void ActivateEgtLayout() => SetEgtLayout(true);

    public void ActivateNormalLayout() => SetEgtLayout(false);

    public void ActivateVisual() => _bar.Active = true;

    public void DeactivateVisual() => _bar.Active = false;

    protected override void OnEnable() => _subscriptions.On(SignalBus.Get<EnterEGTSignal>(), EnterEgt);

    protected override void OnDisable() => _subscriptions.Clear();

    [Template(UIData.TemplateFolder + MenuManager.MenuScreenName), UIScreen(Preload = true)]
    private static SceneObject Build()
    {
        // Seen between two pages while they slide.
        var sky = new Valley();
        sky.Add(new Canvas { OverrideSorting = true, Order = BehindPages });
        return new Slot("Menu") { Inset = default, Content = [sky, new MenuScreen()] };
    }

    private void SetEgtLayout(bool isEgt) => _items.ForEach(item => item.SetEgtView(isEgt));

    private void EnterEgt()
    {
        ActivateEgtLayout();
        _bar.Buttons[MenuManager.MainScreenIndex].Children[0].PunchScale(new(0.3f), 0.6f, 6).Unscaled();
    }

    private NavigationMenuItem CreateTab(MenuManager menu, int index)
    {
        var model = menu.NavigationMenuItemModels[index];
        var button = _bar.Buttons[index];
        var icon = (Picture)button.Children[0];
        var hasPage = menu.HasPage(index);
        if (!hasPage)
            Lock(icon);

        var sequencer = model.WaitsForActions ? ServiceLocator.Get<IActionSequencerService>() : null;
        var item = new NavigationMenuItem(index, menu, sequencer)
        {
            IsClickActive = hasPage,
            Looks = new() { Staying = new Scenario { _ => Hop(icon) } },
            InactiveClick = new Scenario { _ => SignalBus.Get<WarningSignal>().Invoke(new("TAB_LOCKED")), _ => Shake(icon) },
        };
        if (index == MenuManager.MainScreenIndex)
        {
            item.Looks = item.Looks with { Selected = Wear(model.Icon), Deselected = Wear(model.Icon) };
            item.EgtLooks = item.Looks with { Selected = Wear("icons/crown"), Deselected = Wear("icons/crown") };
        }

        if (model.ShowsSales)
            StoreSaleBadgeView.PutOn(icon, Side.TopRight);
        if (hasPage && model.Notification != null)
        {
            var redDot = new Badge("!") { Name = "Tab notification", Anchor = Side.TopRight, Offset = new(-16, -16), Active = false };
            var notification = model.Notification(redDot);
            QiroApplication.RootContainer.Inject(notification);
            icon.Content = [redDot, notification];
        }

        foreach (var scenario in item.Scenarios)
            button.Add(scenario);
        button.Add(item);
        button.Add(new TutorialObject(TargetOf(model.ScreenName), button)
        {
            ExtraAnchorTransform = icon, WithExtraAnchor = true, HasOpened = () => menu.IsInScreen(index),
        });
        return item;

        Scenario Wear(string art) => new() { _ => { icon.Art = art; } };
    }

    private static void Lock(Picture icon)
    {
        icon.Color = Color.Hex("#B9AEE6").WithAlpha(0.7f);
        var padlock = Marks.Lock(52);
        (padlock.Anchor, padlock.Offset) = (Side.BottomRight, new(-22, 22));
        icon.Add(padlock);
    }

    private static Tween Hop(Element icon) => icon.PunchScale(new(0.12f), 0.3f, 4).Unscaled();

    private static Tween Shake(Element icon) =>
        Tween.To(0f, 1f, 0.35f, t => icon.Rotation = Engine.Maths.Rotations.FromEuler(new(0, 0, 14 * MathF.Sin(t * 4 * MathF.PI) * (1 - t)))).Unscaled().Of(icon);
}
