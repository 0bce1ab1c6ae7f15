namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>Brings the requests of a run to whoever answers them. No answer means that it was refused.</summary>
public interface IMinigameNetwork
{
    Task<T?> SendStateRequest<T>(string url) where T : class;

    /// <summary>Pays for an interaction and does it.</summary>
    Task<T?> Pick<T>(string url, IReadOnlyDictionary<string, string> requestFields) where T : class;

    Task<T?> SendFeatureRequestWithParams<T>(string url, IReadOnlyDictionary<string, string> requestFields, string errorMessage) where T : class;

    Task<T?> ExitGame<T>(string url) where T : class;
}

/// <summary>Applies what any answer may carry beside its own matter.</summary>
public interface ICommonResponsesService
{
    void Apply(object? responseData);
}

/// <summary>Refreshes what the player owns.</summary>
public interface IBalanceManager
{
    Task<bool> GetAndUpdateBalanceAsync(BalanceUpdateMode mode);
}

public enum BalanceUpdateMode { FULL = 0, DONT_UPDATE_VIEW = 1, GENERIC_REWARDS_ONLY = 2, PROGRESS_DATA_ONLY = 3 }
