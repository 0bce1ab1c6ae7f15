using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>All packs of levels, with the rewards for those that are done. It may be a page of the lobby or stand alone.</summary>
public sealed class CollectionScreen : Screen
{
    public const string Name = "CollectionScreen";

    private const float ScrollOffset = 0.5f;

    // The packs pass behind it. It begins above the display, so that its upper corners are never seen.
    private static readonly Mould Header = new(Tone.Calm) { Radius = 68, Lip = 16, IsGlossy = false, Drop = 10, Blur = 12 };

    private readonly Subscriptions _subscriptions = new();
    private readonly ContentBlockList _contentBlockList = new();
    private IContentBlockService _contentBlockService = null!;
    private ContentBlocksDataModel _dataModel = null!;

    [Inject]
    public void Inject(IContentBlockService contentBlockService, ContentBlocksDataModel dataModel) =>
        (_contentBlockService, _dataModel) = (contentBlockService, dataModel);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _contentBlockList.Initialize(_contentBlockService.GetContentBlocksData(), _contentBlockService.GetNextIndex(), ScrollOffset);
        if (UIContainer.Instance?.ScreenManager.IsOnMenuScreen(Name) == false)
            OnPageSelected("lobby_button");
    }

    public override void OnPageSelected(string impressionSource)
    {
        _contentBlockList.ScrollTo(_contentBlockService.GetNextIndex(), ScrollOffset, 0.5f);
        GameStatsManager.Instance.GameStateEventsModule.OnCollectionView("collectable", impressionSource);
        if (!_dataModel.GetNotificationStatus())
            return;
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
        var list = screen._contentBlockList.List;
        // Its free room is as long at both ends, but only the header needs so much.
        list.Inset = new(0, 0, 0, -330);
        return new Slot("Collection")
        {
            Inset = default, Tappable = true,
            Content =
            [
                new Valley(), new PlayArea { new Plate(Moulds.Bar with { Radius = 0, Light = 0 }) { Inset = default } },
                list, new Plate(Header, "Header") { Dock = Side.Top, Size = new(Display.Width + 80, 450), Offset = new(0, 100) },
                new Headline(Text.Of("COLLECTION"), textSize: 76) { Size = new(560, 132), Dock = Side.Top, Offset = new(0, -178) },
                new PlayArea { new CloseButton(() => UIContainer.Instance!.ScreenManager.CloseScreen(Name)).At(Side.TopRight, -44, -64) },
                screen,
            ],
        };
    }
}
