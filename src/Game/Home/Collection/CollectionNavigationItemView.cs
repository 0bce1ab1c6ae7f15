using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Collection;

/// <summary>Leads to the collection, and tells of rewards that the player has not seen there yet.</summary>
public sealed class CollectionNavigationItemView : Component, IScreenElement
{
    private readonly Subscriptions _subscriptions = new();
    private readonly Badge _notificationBadge = new("!") { Active = false };
    private IContentBlockService _contentBlockService = null!;

    public CollectionNavigationItemView() => Tile = new("stickers/garden", Open, Tone.Pink) { Caption = Text.Of("COLLECTION"), Badge = _notificationBadge, Content = [this] };

    public EventBadge Tile { get; }

    [Inject]
    public void Construct(IContentBlockService contentBlockService) => _contentBlockService = contentBlockService;

    public void Activate()
    {
        // Asking for the list is what brings it up to the player's level.
        _contentBlockService.GetContentBlocksData();
        _notificationBadge.Active = _contentBlockService.GetCollectionRewardIndicatorStatus();
    }

    public void Deactivate() { }

    protected override void OnCreate() => _subscriptions.On(SignalBus.Get<CollectionNotificationUpdateSignal>(), ShowBadge);

    protected override void OnDestroy() => _subscriptions.Clear();

    private static void Open() => UIContainer.Instance!.ScreenManager.OpenScreen(CollectionScreen.Name);

    private void ShowBadge(bool isNews) => _notificationBadge.Active = isNews;
}
