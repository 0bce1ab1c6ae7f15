using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.CardPacks;
using Oravine.Game.Teams.CardAlbums.Actions;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>
/// Tells of a new season where its first pack is opened or its first set celebrated before the lobby has come to it. A player's very
/// first album begins with a lesson instead.
/// </summary>
public sealed class AlbumForeword(ICardsActiveEvent albums, ICardsTutorialService tutorials, IActionSequencerService actionSequencer, Container container)
    : IAlbumForeword
{
    public async Task Tell()
    {
        if (albums.ActiveEvent is not { } album || !tutorials.IsFeatureUnlockPopupShown(albums.EventKey) || tutorials.IsEventStartPopupShown(album.EventId))
            return;

        var told = new TaskCompletionSource();
        var start = CardsEventStartAction.Of(album.ProgressionController.LiveOpData, albums.GetLiveOpAsset, album.CancellationToken, album.Priority);
        container.Inject(start);
        start.Completed += _ => told.SetResult();
        start.Run();
        await told.Task;
        if (tutorials.IsEventStartPopupShown(album.EventId))
            actionSequencer.TakePlace();
    }
}
