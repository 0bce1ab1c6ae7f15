using Oravine.Game.Base.Kits.Utilities;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Made-up rows, for looking at a list and measuring it.</summary>
public static class QiroMasterLeaderBoardUtils
{
    public static List<QiroMasterLeaderBoardParticipantModel> GetDummyLeaderBoardData(int count) =>
        [.. Enumerable.Range(0, count).Select(GetRandomParticipant)];

    public static QiroMasterLeaderBoardParticipantModel GetRandomParticipant(int i)
    {
        var (name, isPlayer, icon, frame) = (NameListUtils.GetRandomName(), Dice.Apart.Next(10) == 0, Dice.Apart.Next(10), Dice.Apart.Next(3));
        return new(name, i + 1, isPlayer, icon, frame);
    }
}
