/*
 * Lists the packs of levels under a sticker of the next one, and clears the collection's
 * notification when visited. Build lays out the list and the sticker, and Activate fills both.
 * OnPageSelected scrolls to the next pack, reports the view and resets the notification; Activate
 * calls it itself when the screen is not on the menu.
 */
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>All packs of levels, with the rewards for those that are done. It may be a page of the lobby or stand alone.</summary>
public sealed class CollectionScreen : Screen
{
    public const string Name = "CollectionScreen";

    private const float ScrollOffset = 0.5f;
    private const float SceneryHeight = 335;

    private readonly Subscriptions _subscriptions = new();
    private readonly ContentBlockList _contentBlockList = new();
    private readonly AsyncImage _sticker = new("Pack") { Offset = new(0, -26), Size = new(230), Shadow = 10 };
    private IContentBlockService _contentBlockService = null!;
    private ContentBlocksDataModel _dataModel = null!;

    [Inject]
    public void Inject(IContentBlockService contentBlockService, ContentBlocksDataModel dataModel) =>
        (_contentBlockService, _dataModel) = (contentBlockService, dataModel);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        // The tuple is evaluated from left to right: asking for the blocks brings them up to the
        // player's level before the next index is read.
        var (blocks, next) = (_contentBlockService.GetContentBlocksData(), _contentBlockService.GetNextIndex());
        _contentBlockList.Initialize(blocks, next, ScrollOffset);
        // An index outside the list passes null to Load instead of throwing.
        _sticker.Load(blocks.ElementAtOrDefault(next)?.Sticker);
        // On the menu, activation alone does not count as a visit, so the notification stays until
        // the page is selected. Without a UIContainer the comparison is false as well.
        if (UIContainer.Instance?.ScreenManager.IsOnMenuScreen(Name) == false)
            OnPageSelected("lobby_button");
    }

    public override void OnPageSelected(string impressionSource)
    {
        _contentBlockList.ScrollTo(_contentBlockService.GetNextIndex(), ScrollOffset, 0.5f);
        GameStatsManager.Instance.GameStateEventsModule.OnCollectionView("collectable", impressionSource);
        if (!_dataModel.GetNotificationStatus())
            return;
        // Cleared before the signal, so that a listener asking for the status finds it already
        // false. The signal makes CollectionNavigationItemView hide its badge.
        _dataModel.SetNotificationStatus(false);
        SignalBus.Get<CollectionNotificationUpdateSignal>().Invoke(false);
    }

    protected override void OnCreate() => _subscriptions.On(SignalBus.Get<CollectableTabActivatedSignal>(), UpdateAllSortOrderElements);

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var screen = new CollectionScreen { CurrencyPanelVisibility = new(ShowCoin: true) };
        var panel = new Panel(Text.Of("COLLECTION"), () => UIContainer.Instance!.ScreenManager.CloseScreen(Name)) { Inset = new(60, 60, 290, 80) };
        panel.AddScenery("headers/valley", SceneryHeight).Add(screen._sticker);
        var list = screen._contentBlockList.List;
        // 335 + 6 = 341 keeps the list clear of the scenery.
        list.Inset = new(0, 0, SceneryHeight + 6, 6);
        panel.Add(list);
        return new Slot("Collection")
        {
            Inset = default, Tappable = true,
            Content = [new Valley(), new PlayArea { panel }, screen],
        };
    }
}
