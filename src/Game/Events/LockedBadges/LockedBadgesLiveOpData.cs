using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.LockedBadges;

/// <summary>An icon that announces a feature which the player can't use yet.</summary>
public sealed class LockedBadgesLiveOpData : ILiveOpData
{
    public long StartDate { get; set; }

    /// <summary>Among the lobby's icons.</summary>
    public int Priority { get; set; }

    public long EndDate { get; set; }

    public string? Status { get; set; }

    public string EventId { get; set; } = "";

    public string EventType { get; set; } = "";

    public string? EventSubType { get; set; }

    public LiveOpThemeData? Theme { get; set; }

    /// <summary>An event without it is dropped when it is read.</summary>
    public LockedBadgeInfo LockedBadgeInfo { get; set; } = null!;
}

/// <summary>The feature for which a badge stands.</summary>
public sealed class LockedBadgeInfo
{
    public string? LockedType { get; set; }

    public string? LockedSubType { get; set; }

    /// <summary>Tells apart events of one type; any will do without it.</summary>
    public string? MatchTarget { get; set; }

    /// <summary>For analytics.</summary>
    public string? LockedTarget { get; set; }

    /// <summary>The progress at which the badge goes. The player reads the level after it.</summary>
    public int UnlockLevel { get; set; }

    public IconContainerType IconContainerType { get; set; } = IconContainerType.LobbyLeft;
}

public sealed record LockedBadgesLiveOpResponse(string EventId, string EventType, LockedBadgesLiveOpData Data)
    : LiveOpData<LockedBadgesLiveOpData>(EventId, EventType, Data);

/// <summary>What a badge's icon shows.</summary>
public sealed class LockedBadgeIconData : IIconData
{
    public string Id { get; set; } = "";

    public int Priority { get; set; }

    public BindableProperty<int> UnlockLevel { get; } = new();

    public LockedBadgesLiveOpData LiveOpData { get; set; } = null!;
}

public sealed class LockedBadgeIconShownSignal : Signal<LockedBadgesLiveOpData>;

public sealed class LockedBadgeIconClickedSignal : Signal<LockedBadgesLiveOpData>;
