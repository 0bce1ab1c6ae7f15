using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Events.MiniGames;

public sealed class MiniGamesDataModel
{
    /// <summary>By the id of the event.</summary>
    public Dictionary<string, MiniGameLiveOpDataModel>? MiniGames;
}

/// <summary>How far the player has come in one mini-game event.</summary>
public sealed class MiniGameLiveOpDataModel
{
    public int Currency;

    /// <summary>The stages that are completed.</summary>
    public int StageIndex;

    /// <summary>Towards the goal of the present stage.</summary>
    public int Points;

    /// <summary>When this may be forgotten, in milliseconds of the server's clock.</summary>
    public long Ttl;

    /// <summary>The game's own state as JSON; empty before it is first played.</summary>
    public string? MiniGameState = "";

    public string? ParentId;
}

/// <summary>Keeps the player's state of every mini-game event. Setting a value of an unknown event is logged and changes nothing.</summary>
public interface IMiniGamesBalanceData
{
    MiniGameLiveOpDataModel? GetState(string id);

    /// <summary>Whether the player has gone on to a later round of the event's group. An offline start may still list the earlier one.</summary>
    bool IsOvertaken(MiniGameLiveOpData liveOpData);

    /// <summary>Begins an event. It takes the place of the one before it in its group, and perhaps what was left of its currency.</summary>
    /// <returns>Null when the event has no configuration.</returns>
    MiniGameLiveOpDataModel? CreateNewState(MiniGameLiveOpData liveOpData);

    void SetState(string id, MiniGameLiveOpDataModel model);

    void SetCurrency(string eventId, int value);

    void SetStageIndex(string eventId, int value);

    void SetPoints(string eventId, int value);

    void SetTtl(string eventId, long value);

    void SetMiniGameState(string eventId, string text);
}

public sealed class MiniGamesBalanceData(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<MiniGamesDataModel>(dirtyObserver, fileSystem, logger, clientDomain), IMiniGamesBalanceData, IExpiredData
{
    private const string LogTag = "mini_game";

    private readonly ILogger _logger = logger;

    private Dictionary<string, MiniGameLiveOpDataModel> MiniGames => Data.MiniGames ??= [];

    public MiniGameLiveOpDataModel? GetState(string id) => MiniGames.GetValueOrDefault(id);

    public bool IsOvertaken(MiniGameLiveOpData liveOpData) => liveOpData.ParentEventId is { Length: > 0 } parentId && MiniGames.Any(
        entry => entry.Value.ParentId == parentId && MiniGameUtils.GetIteration(entry.Key) > MiniGameUtils.GetIteration(liveOpData.EventId));

    public bool TryGetState(string id, [NotNullWhen(true)] out MiniGameLiveOpDataModel? miniGame)
    {
        miniGame = GetState(id);
        if (miniGame == null)
            _logger.Error($"MiniGame data with id {id} not found.", LogTag);
        return miniGame != null;
    }

    public MiniGameLiveOpDataModel? CreateNewState(MiniGameLiveOpData liveOpData)
    {
        if (liveOpData is not { Config.GeneralSettings: { } settings })
        {
            _logger.Error("Cannot create new state, some liveOpData is missing", LogTag);
            return null;
        }

        var currency = settings.InitialCurrency;
        if (RemoveStateByParentId(liveOpData.ParentEventId, liveOpData.RewardsExpiration, out var earlier) && settings.MoveCurrencyBetweenComboEvents)
            currency = Math.Max(currency, earlier.Currency);

        var model = new MiniGameLiveOpDataModel { Currency = currency, ParentId = liveOpData.ParentEventId };
        SetState(liveOpData.EventId, model);
        return model;
    }

    public void SetState(string id, MiniGameLiveOpDataModel model)
    {
        MiniGames[id] = model;
        Save();
    }

    public void SetCurrency(string eventId, int value) => Change(eventId, miniGame => miniGame.Currency = value);

    public void SetStageIndex(string eventId, int value) => Change(eventId, miniGame => miniGame.StageIndex = value);

    public void SetPoints(string eventId, int value) => Change(eventId, miniGame => miniGame.Points = value);

    public void SetTtl(string eventId, long value) => Change(eventId, miniGame => miniGame.Ttl = value);

    public void SetMiniGameState(string eventId, string text) => Change(eventId, miniGame => miniGame.MiniGameState = text);

    public void ClearExpiredData(long currentTime)
    {
        var expired = MiniGames.Where(entry => entry.Value.Ttl <= currentTime).Select(entry => entry.Key).ToList();
        expired.ForEach(id => MiniGames.Remove(id));
        if (expired.Count > 0)
            Save();
    }

    // An event that the backend still lists after its end may come here later than its successor, whose state must stay.
    private bool RemoveStateByParentId(string? parentId, long latestTtl, [NotNullWhen(true)] out MiniGameLiveOpDataModel? data)
    {
        data = null;
        if (string.IsNullOrEmpty(parentId))
            return false;
        var (id, earlier) = MiniGames.FirstOrDefault(entry => entry.Value.ParentId == parentId && entry.Value.Ttl <= latestTtl);
        data = earlier;
        return data != null && MiniGames.Remove(id);
    }

    private void Change(string eventId, Action<MiniGameLiveOpDataModel> change)
    {
        if (!TryGetState(eventId, out var miniGame))
            return;
        change(miniGame);
        Save();
    }
}
