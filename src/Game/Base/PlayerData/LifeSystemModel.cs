namespace Oravine.Game.Base.PlayerData;

public sealed class LifeSystemModel : DataModel
{
    public int CurrentLifeCount = 5;
    [RemoteDataIgnore] public int MaxLifeCount = 5;
    [RemoteDataIgnore] public int LifeRefillDurationInSeconds = 1800;

    /// <summary>When the wait for the next life began; means nothing while the lives are full.</summary>
    public DateTime RefillStartTime;

    [RemoteDataIgnore] public bool IsLife = true;
    public DateTime limitlessLifeStartTime;

    /// <summary>The same moment by the server's clock, in milliseconds.</summary>
    public long limitlessLifeStartTimeUTC;

    public int limitlessLifeDuration = 1800;
    [RemoteDataIgnore] public int firstLimitlessLifeDurationAsSeconds;

    /// <summary>Seconds of limitless lives that were granted and have not yet begun.</summary>
    public int lifeQueue;

    public TeamsLivesBank TeamsLivesBank = new();
}
