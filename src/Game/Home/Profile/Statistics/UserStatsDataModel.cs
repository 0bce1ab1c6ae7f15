using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Profile.Statistics;

public sealed class UserStatsData
{
    /// <summary>Category, name, value.</summary>
    public Dictionary<string, Dictionary<string, int>> Stats = [];
}

/// <summary>Keeps the player's figures.</summary>
public sealed class UserStatsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<UserStatsData>(dirtyObserver, fileSystem, logger, clientDomain);

public sealed class UserStatsCountedRoundsData
{
    public Dictionary<string, UserStatsRunData> Runs = [];

    /// <summary>The keys of the runs, the oldest first.</summary>
    public List<string> Order = [];
}

/// <summary>What was counted of one run of the league's tournament.</summary>
public sealed class UserStatsRunData
{
    public long LastScore;
    public bool IsFinished;
}

/// <summary>Keeps what was counted of the last runs, on this device alone.</summary>
public sealed class UserStatsCountedRoundsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<UserStatsCountedRoundsData>(dirtyObserver, fileSystem, logger, clientDomain);
