namespace Oravine.Backend.Teams;

/// <summary>The time in the teams. The backend runs only while the game does, so it catches up on what made-up players did meanwhile.</summary>
internal sealed class TeamClock(TimeProvider time) : IService
{
    private long? _past;

    public long Now => _past ?? time.NowMs();

    /// <summary>Does work as if it were that earlier moment.</summary>
    public void AsOf(long moment, Action work)
    {
        _past = moment;
        try
        {
            work();
        }
        finally
        {
            _past = null;
        }
    }
}
