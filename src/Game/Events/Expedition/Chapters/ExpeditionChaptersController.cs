using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Chapters;

/// <summary>Loads a chapter with all that comes along with it.</summary>
public interface IExpeditionChaptersController
{
    /// <summary>None when the chapter can't be had; the one before then stays loaded.</summary>
    Task<NonLinearCurrentChapterData?> ChangeChapter(string chapterId);

    /// <summary>Where the player stands when the chapter opens.</summary>
    string GetChapterStartInteraction(NonLinearCurrentChapterData chapterData);
}

public sealed class ExpeditionChaptersController : IExpeditionChaptersController, IExpeditionScopedService
{
    private const string LogTag = "Expedition";

    private readonly IExpeditionChaptersFetcher _chaptersFetcher;
    private readonly IExpeditionAssetsRegistry _assetsRegistry;
    private readonly IExpeditionDataProvider _dataProvider;
    private readonly IExpeditionChapterAchievementsActivator _achievementsActivator;
    private readonly IGameShutdownCancellationTokenProvider _shutdownTokenProvider;
    private readonly ILogger _logger;
    private IExpeditionPlayerDataModel _playerDataModel = null!;
    private NonLinearCurrentChapterData? _chapterData;
    private CancellationToken _shutdownToken;

    public ExpeditionChaptersController(
        IExpeditionChaptersFetcher chaptersFetcher, IExpeditionAssetsRegistry assetsRegistry, IExpeditionDataProvider dataProvider,
        IExpeditionChapterAchievementsActivator achievementsActivator, IGameShutdownCancellationTokenProvider shutdownTokenProvider,
        IExpeditionActiveEvent activeEvent, ILogger logger)
    {
        (_chaptersFetcher, _assetsRegistry, _dataProvider) = (chaptersFetcher, assetsRegistry, dataProvider);
        (_achievementsActivator, _shutdownTokenProvider, _logger) = (achievementsActivator, shutdownTokenProvider, logger);
        activeEvent.SubscribeForActiveEventRegistration(() => _playerDataModel = activeEvent.PlayerDataModel!);
    }

    public Task InitializeAsync()
    {
        _shutdownToken = _shutdownTokenProvider.Token;
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        if (!_shutdownToken.IsCancellationRequested)
            DeactivateAchievements();
        _chapterData = null;
        return Task.CompletedTask;
    }

    public async Task<NonLinearCurrentChapterData?> ChangeChapter(string chapterId)
    {
        DeactivateAchievements();
        var request = new GetChapterRequestPayload(_dataProvider.EventId, _dataProvider.EventType, chapterId, _dataProvider.EventEndTime);
        if (await _chaptersFetcher.GetChapter(request) is not { } chapter)
        {
            _logger.Error($"[{nameof(ExpeditionChaptersController)}] Error while trying to fetch chapter data", LogTag);
            ActivateAchievements();
            return null;
        }

        await RegisterAssets(chapter);
        if (chapter.NextChapterTheme?.ClientAssets is { } next)
            _assetsRegistry.DownloadNextChapterAssets(next, _dataProvider.EventId).Forget(LogTag);
        _chapterData = chapter;
        ActivateAchievements();
        return chapter;
    }

    public string GetChapterStartInteraction(NonLinearCurrentChapterData chapterData)
    {
        var first = chapterData.Interactions![0].InteractionId!;
        if (!_dataProvider.IsChapterVisited(chapterData.Id!) || _dataProvider.GetCompletedInteractionIds(chapterData.Id!) is not [.., var last])
            return first;
        return IsCompleted(chapterData) && chapterData.Interactions.Find(interaction => interaction.Type == InteractionTypes.TeleportGate) is { InteractionId: { } gate }
            ? gate
            : last;
    }

    /// <summary>What is worth no points may be left out.</summary>
    private bool IsCompleted(NonLinearCurrentChapterData chapterData)
    {
        var completed = _playerDataModel.GetCompletedInteractionIds(chapterData.Id!);
        return completed.Count == chapterData.Interactions!.Count
            || chapterData.Interactions.TrueForAll(interaction => interaction.Points == 0 || completed.Contains(interaction.InteractionId!));
    }

    private async Task RegisterAssets(NonLinearCurrentChapterData chapter)
    {
        if (await _assetsRegistry.RegisterChapterAssets(chapter.Theme?.ClientAssets))
            return;
        _logger.Error(
            $"Error while trying to register chapter assets for chapter {chapter.Id}, assets: {chapter.Theme?.Id}. Current chapter theme: True, next chapter theme: False",
            LogTag);
    }

    private void ActivateAchievements()
    {
        if (AchievementsOfLoadedChapter is { Length: > 0 } id)
            _achievementsActivator.ActivateAchievementsForChapter(id);
    }

    private void DeactivateAchievements()
    {
        if (AchievementsOfLoadedChapter is { Length: > 0 } id)
            _achievementsActivator.DeactivateAchievementsForChapter(id);
    }

    private string? AchievementsOfLoadedChapter => _chapterData?.Id is { Length: > 0 } id ? _dataProvider.GetChapterAchievementsInstanceId(id) : null;
}
