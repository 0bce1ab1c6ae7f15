using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

/// <summary>Answers every question about the player's blocks: which they are, which holds the next level, and how far its gem is.</summary>
public sealed partial class QiroMasterService(
    QiroMasterRepository repository, IPlayerProgress player, IQiroMasterExpireTime expireTime, IQiroMasterJoinedStateChecker joinedState,
    IQiroMasterViews views, IPopUpVisibility popUpVisibility, QiroMasterPlayerProgress playerProgress)
{
    private readonly List<QiroBlock> _allBlocks = [];

    public QiroMasterRepository Repository => repository;

    public IQiroMasterViews QiroMasterViews => views;

    public QiroMasterPlayerProgress PlayerProgress => playerProgress;

    public IPopUpVisibility PopUpVisibility => popUpVisibility;

    private List<QiroBlock> StoredBlocks => repository.Model.previousAndCurrentBlocks;

    /// <summary>The player's way: the blocks already given, and for who has not joined those to come. Each call fills the same list anew.</summary>
    public List<QiroBlock> GetAllBlocks()
    {
        var initial = GetInitialBlocks();
        _allBlocks.Clear();
        _allBlocks.AddRange(StoredBlocks);
        if (GetQiroMasterJoinState() is QiroMasterJoinState.Joined or QiroMasterJoinState.NotDetermined)
            return _allBlocks;

        var given = GetTotalLevelCountOfBlocks(StoredBlocks);
        if (GetTotalLevelCountOfBlocks(initial) < given)
        {
            if (TryGetLastJourney(out var last) && StoredBlocks[^1].uniqueId != last.uniqueId)
                _allBlocks.Add(last);
            return _allBlocks;
        }

        var sum = 0;
        _allBlocks.AddRange(initial.SkipWhile(block => (sum += block.Span()) != given).Skip(1));
        if (TryGetLastJourney(out var lastJourney))
            _allBlocks.Add(lastJourney);
        return _allBlocks;
    }

    public List<QiroBlock> GetInitialBlocks() => QiroMasterUtils.GetInitialQiroBlocks(repository.GetQiroMasterConfigModel());

    public int GetTotalLevelCountOfBlocks(IEnumerable<QiroBlock> blocks) => QiroMasterUtils.GetTotalLevelCountOfBlocks(blocks);

    public bool UserHasAnyPreviousQiroBlocks() => StoredBlocks.Count > 0;

    public bool TryGetLastJourney([NotNullWhen(true)] out QiroBlock? block) => (block = repository.Model.lastJourney) != null;

    public bool UserHasAnyLastJourney() => TryGetLastJourney(out _);

    public bool IsLastJourneyEquals(string? blockId) => TryGetLastJourney(out var last) && last.uniqueId == blockId;

    public QiroMasterJoinState GetQiroMasterJoinState() => joinedState.GetState();

    /// <summary>Gives the player the next block once those given are won. Call it after the win was counted.</summary>
    public bool TryAddNewBlockToPreviousAndCurrentBlocks()
    {
        var all = GetAllBlocks();
        var given = GetTotalLevelCountOfBlocks(StoredBlocks);
        if (given >= GetTotalLevelCountOfBlocks(all) || player.GetProgress() < given)
            return false;
        repository.AppendBlock(all[StoredBlocks.Count]);
        repository.Save();
        return true;
    }

    /// <summary>The given block that holds the next level; none once all are won.</summary>
    public QiroBlock? GetCurrentQiroBlock()
    {
        var end = 0;
        return StoredBlocks.Find(block => (end += block.Span()) > player.GetProgress());
    }

    public QiroBlock? GetNextOrLastBlock()
    {
        var (blocks, end) = (GetAllBlocks(), 0);
        var present = blocks.FindIndex(block => (end += block.Span()) > player.GetProgress());
        return blocks.ElementAtOrDefault(present < 0 ? 0 : Math.Min(present + 1, blocks.Count - 1));
    }

    public bool HasLevelsToPlay() => player.GetProgress() < GetTotalLevelCountOfBlocks(GetAllBlocks());

    public bool TryGetAllRooms(out List<int> rooms)
    {
        rooms = [.. GetAllBlocks().SelectMany(block => block.roomOrder)];
        return _allBlocks.Count > 0;
    }

    public bool TryGetAllLevelCount(out int total) => (total = Math.Max(0, GetTotalLevelCountOfBlocks(GetAllBlocks()))) > 0;

    public bool TryGetQiroBlockByOrder(int order, [NotNullWhen(true)] out QiroBlock? block) => (block = GetAllBlocks().ElementAtOrDefault(order)) != null;

    public bool GetBlockAvailability(string? blockId) => string.IsNullOrEmpty(blockId);

    public bool IsQiroMasterExpired() => expireTime.SecondsLeft < 1;

    public int GetRemainingDurationAsDays() => (int)(expireTime.SecondsLeft / 86400);

    /// <summary>Of the whole remainder, not of its last day.</summary>
    public int GetRemainingDurationAsHours() => (int)(expireTime.SecondsLeft / 3600);

    /// <inheritdoc cref="GetRemainingDurationAsHours"/>
    public int GetRemainingDurationAsMinutes() => (int)(expireTime.SecondsLeft / 60);

    public EventStatus UpdateAndGetState() => EventStatus.Open;

    public string GetRegionLocalizationKey() => "TURKEY";

    /// <summary>No block is left that the player was not given.</summary>
    public bool IsReachedLastJourney() => GetAllBlocks().Count == StoredBlocks.Count;

    /// <summary>The league's round.</summary>
    public int GetProgress() => player.GetRound();

    public bool IsEligibleOrJoinedQiroMaster()
    {
        var stored = repository.Model.qiroMasterJoinState;
        if (stored == QiroMasterJoinState.Joined && !IsQiroMasterExpired())
            return true;
        return stored != QiroMasterJoinState.NotDetermined && TryGetAllLevelCount(out var total) && player.GetProgress() == total;
    }

    /// <summary>A win at the first try pays most.</summary>
    public int GetClaimableCrownsAccordingToRetryCount(int retryCount) => retryCount switch { 0 => 3, 1 => 2, _ => 1 };

    public CrownContentModelView GetCrownContentViewModel(bool isCrownMultiplierActive, int retryCount) =>
        isCrownMultiplierActive ? new(true, GetClaimableCrownsAccordingToRetryCount(retryCount)) : new();
}

/// <summary>How many crowns the next attempt is worth.</summary>
public readonly record struct CrownContentModelView(bool IsCrownMultiplierActive, int CrownCount);
