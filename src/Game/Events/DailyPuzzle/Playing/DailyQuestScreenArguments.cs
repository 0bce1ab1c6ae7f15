using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.DailyPuzzle.Playing;

/// <summary>The day that a screen is about.</summary>
public sealed class DailyQuestScreenArguments(DailyQuestModel dailyQuestModel) : ScreenArguments
{
    public DailyQuestModel DailyQuestModel { get; } = dailyQuestModel;
}
