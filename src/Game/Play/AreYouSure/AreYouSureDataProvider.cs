/*
 * Answers two questions about the player: whether a lost attempt costs a life, and whether the
 * pop-up wears its Qiro Master look.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>What the pop-up needs to know of the player.</summary>
public interface IAreYouSureDataProvider
{
    bool HasLimitlessLife { get; }

    bool HasJoinedQiroMaster { get; }
}

public sealed class AreYouSureDataProvider(IPlayerState player, ILevelRecoveryModeStateProvider recovery) : IAreYouSureDataProvider
{
    public bool HasLimitlessLife => LifeSystemData.IsInLimitlessLife();

    /// <summary>
    /// Either is enough: the player is in it now, or the recovery snapshot comes from one that has
    /// expired.
    /// </summary>
    public bool HasJoinedQiroMaster => player.IsInEgt || recovery.IsSnapshotFromExpiredEgt;
}
