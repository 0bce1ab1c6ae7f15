using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using static Oravine.Game.Play.AreYouSure.AreYouSureContentType;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>Which view shows a content.</summary>
internal sealed record ContentTypeToContentView(AreYouSureContentType ContentType, Func<AreYouSureContentViewBase> ContentTypeView);

/// <summary>The middle of the panel: holds the view of the present step's content.</summary>
internal sealed class AreYouSureContentComponentView : Element
{
    private static readonly ContentTypeToContentView[] TypeToView =
    [
        new(OutOfSpace, Pictured("icons/add-slot", "PLAY_ON_MAKES_ROOM")),
        new(OutOfTime, () => new OutOfTimeAreYouSureContentView()),
        new(HoleBombReviveReward, () => new AreYouSureRewardsContentView()),
        .. Each(Pictured("icons/bomb", "OVER_BOMB_REASON"), HoleBomb, HoleBombFree),
        .. LosingBlocker.All.Select(blocker => new ContentTypeToContentView(blocker.Content, Pictured(blocker.Picture, "PLAY_ON_CLEARS_THE_WAY"))),
        .. Each(() => new AreYouSureContentTypeView(), OutOfSpaceAchievement, OutOfTimeAchievement, HoleBombAchievement, QuitAchievement),
        .. Each(Pictured("icons/heart", "LEAVING_COSTS_LIFE", "-1"), OutOfSpaceLoseLife, OutOfTimeLoseLife, HoleBombLoseLife, QuitLoseLife),
        .. Each(Pictured("icons/ticket", "LEAVING_COSTS_TICKET", "-1"), DailyPuzzleLoseLife, QuitDailyPuzzle),
        new(QuitGeneral, Pictured("icons/life-infinite", "LEAVING_IS_FREE")),
    ];

    private Container _container = null!;
    private AreYouSureContentViewBase? _contentView;

    public AreYouSureContentComponentView() : base("Content") => (Dock, Offset, Size) = (Side.Top, new(0, -56), new(820, 452));

    [Inject]
    public void Inject(Container container) => _container = container;

    /// <summary>False when there is nothing to show for it, and the step is to be skipped.</summary>
    public async Task<bool> SetupContentComponent(AreYouSureContentComponentData data)
    {
        RemoveContentView();
        // Endless lives may have been bought since the steps were settled.
        if (data.ContentType is OutOfSpaceLoseLife or OutOfTimeLoseLife or HoleBombLoseLife or QuitLoseLife && LifeSystemData.IsInLimitlessLife())
            return false;
        if (Array.Find(TypeToView, entry => entry.ContentType == data.ContentType) is not { } found)
            return false;
        var view = _contentView = found.ContentTypeView();
        _container.InjectTree(view);
        Add(view);
        if (await view.TrySetContentView(data.ContentData))
            return true;
        RemoveContentView();
        return false;
    }

    private static Func<AreYouSureContentViewBase> Pictured(string art, string message, string? loss = null) =>
        () => new AreYouSurePictureContentView(art, Text.Of(message), loss == null ? null : new Badge(loss));

    private static IEnumerable<ContentTypeToContentView> Each(Func<AreYouSureContentViewBase> view, params AreYouSureContentType[] types) =>
        types.Select(type => new ContentTypeToContentView(type, view));

    private void RemoveContentView()
    {
        _contentView?.Active = false;
        _contentView?.Destroy();
        _contentView = null;
    }
}
