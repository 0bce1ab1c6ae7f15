using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>A set of an album, as its page shows it.</summary>
/// <param name="Position">Its place in the album, from 1.</param>
public sealed record SetViewData(string SetId, int Position);

/// <summary>A set's page has come to the front: by what way, and which.</summary>
public sealed class SetFocusedSignal : Signal<string, SetViewData>;
