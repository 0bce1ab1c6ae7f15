using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.CardPacks;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Marks the album's tab while there are cards that the player has not seen.</summary>
public sealed class AlbumNavigationItemView(Element notificationBadge) : Component
{
    private static ICardsActiveEvent ActiveEvent => QiroApplication.RootContainer.Resolve<ICardsActiveEvent>();

    protected override void OnStart()
    {
        Subscriptions.Of(this)
            .On<CardsUpdateActiveEventSignal>(AskAlbum)
            .On(SignalBus.Get<AlbumBadgeIndicatorUpdateSignal>(), Show)
            .On<AlbumScreenOpenedSignal>(() => Show(false))
            .On<CardsEndEventActionCompletedSignal>(() => Show(false));
        AskAlbum();
    }

    private void AskAlbum() => Show(ActiveEvent.ShouldShowAlbumBadgeOnAlbum());

    private void Show(bool isShown) => notificationBadge.Active = isShown;
}
