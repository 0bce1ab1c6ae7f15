using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>What the album's page shows.</summary>
public enum AlbumScreenState
{
    Active = 0,
    ActiveNotEligible = 1,
    ComingSoon = 2,
    StayTuned = 3,
}

/// <summary>The album's page was chosen: the event id, and the page's state as reports name it.</summary>
public sealed class AlbumScreenOpenedSignal : Signal<string, string>;

/// <summary>The player has left the page of the album with this event id.</summary>
public sealed class AlbumScreenClosedSignal : IdentitySignal<string>;

/// <summary>A running album came into view: by what way.</summary>
public sealed class AlbumViewActiveSignal : Signal<string>;
