using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums;

public enum CompletionPopupType
{
    SetCompleted = 0,
    AlbumCompleted = 1,
}

/// <summary>The celebration of a complete set or album, which has this id, is over.</summary>
public sealed class CardMilestoneFinishedSignal : Signal<CompletionPopupType, string>;
