using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;

namespace Oravine.Game.Base.PlayerData;

public sealed partial class LifeSystemData
{
    public static TeamsLivesBank TeamsBank => Model.TeamsLivesBank ??= new TeamsLivesBank();

    public static void MergeTeamsLives(string userId, TeamLivesState state)
    {
        TeamsBank.Apply(userId, state);
        SaveData();
    }

    /// <summary>Takes donated lives for those that are missing, or the one that is named, and says how many.</summary>
    public static int CollectTeamLives(string userId, string? donationId = null)
    {
        var collected = TeamsBank.Collect(userId, CurrentLifeCount, MaxLifeCount, IsInLimitlessLife(), donationId);
        if (collected == 0)
            return 0;

        CurrentLifeCount += collected;
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        return collected;
    }

    /// <summary>The backend knows that these were taken.</summary>
    public static void AcknowledgeTeamLives(string userId, IEnumerable<string> ids)
    {
        if (TeamsBank.UserId != userId)
            return;

        foreach (var id in ids)
            TeamsBank.CollectedIds.Remove(id);
        SaveData();
    }
}
