using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.DailyPuzzle;

/// <summary>What a won day brought. All of it is the player's already.</summary>
public sealed class DailyQuestScreenArguments(DailyQuestModel dailyQuestModel) : ScreenArguments
{
    public DailyQuestModel DailyQuestModel { get; } = dailyQuestModel;

    /// <summary>The milestone that the day has reached or come closer to.</summary>
    public required Mission Mission { get; init; }

    /// <summary>The won days of the month, this one too.</summary>
    public required int CompletedDays { get; init; }

    /// <summary>What the milestone brought, if the day has reached it.</summary>
    public required IReadOnlyList<GiftData> Gifts { get; init; }
}
