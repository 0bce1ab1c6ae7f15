using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

/// <summary>Whether the player takes part in the league. Stored by number.</summary>
public enum QiroMasterJoinState
{
    NotDetermined = 0,
    Joined = 1,
    NotJoined = 2,
}

public sealed class QiroMasterPlayersBlocksModel : DataModel
{
    /// <summary>The blocks that the player was given, in the order in which they are played.</summary>
    public List<QiroBlock> previousAndCurrentBlocks = [];

    /// <summary>What follows the first sequence for a player who has not joined.</summary>
    public QiroBlock? lastJourney;

    [RemoteDataIgnore] public string? lastJourneyId;

    /// <summary>The blocks as older builds kept them.</summary>
    public List<QiroBlock>? playerQiroBlocks;

    public int qiroMasterProgress;

    /// <summary>The tries at the present level as older builds counted them; -1 when there is nothing to take over.</summary>
    [RemoteDataIgnore] public int levelTryCount = -1;

    public bool isQiroMasterCrownCountMigrated;
    [RemoteDataIgnore] public PopUpVisibilityData popUpVisibilityData = new();
    public bool isConversionBlockFixed;
    public QiroMasterJoinState qiroMasterJoinState;
    [RemoteDataIgnore] public string? qiroMastersEventId;
    public string? QiroMasterId;
}

/// <summary>Where the player stands in the league.</summary>
public sealed class QiroMasterPlayersBlocksData : CloudSavedData<QiroMasterPlayersBlocksModel, QiroMasterPlayersBlocksData>;
