using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.Reports;
using Oravine.Game.Events.Expedition.World.Loading;

namespace Oravine.Game.Events.Expedition.WorldMap;

/// <summary>Knows what is on the world map and fills its view.</summary>
public interface IWorldMapController
{
    bool IsExpeditionCompleted { get; }

    List<IGenericRewardData>? GrandPrize { get; }

    /// <summary>One list for each stage.</summary>
    List<List<IGenericRewardData>> CurrentChapterRewards { get; }

    /// <summary>Ends when the islands stand; when a chapter was completed, after the next one was unlocked.</summary>
    Task InitializeView(WorldMapView worldMapView);

    Task LoadRewardsInfo();

    /// <summary>Takes up how the player stands now.</summary>
    void Initialize(bool isChapterCompleteMode);

    /// <summary>False when there is nothing with which the map could be drawn.</summary>
    Task<bool> LoadChapterMapAssets();

    void UnloadChapterBundle();
}

public abstract class WorldMapController(ExpeditionAssetLoader expeditionAssetLoader) : IWorldMapController
{
    protected const string DefaultAssetName = "chapter-map-configuration";
    protected const string DefaultBundleName = "chapter-map-configuration";

    public virtual bool IsExpeditionCompleted => false;

    public List<IGenericRewardData>? GrandPrize => Model?.GrandPrize;

    public List<List<IGenericRewardData>> CurrentChapterRewards => Model?.CurrentChapterRewards ?? [];

    protected WorldMapChapterConfiguration? ChapterConfiguration { get; private set; }

    protected WorldMapModel? Model { get; set; }

    public abstract void Initialize(bool isChapterCompleteMode);

    public abstract Task InitializeView(WorldMapView worldMapView);

    /// <summary>Loads nothing: the rewards come with the model.</summary>
    public Task LoadRewardsInfo() => Task.CompletedTask;

    public async Task<bool> LoadChapterMapAssets()
    {
        ChapterConfiguration = await expeditionAssetLoader.LoadAssetFromBundle<WorldMapChapterConfiguration>(DefaultAssetName, DefaultBundleName);
        return !string.IsNullOrEmpty(ChapterConfiguration?.FallbackChapterMap);
    }

    public void UnloadChapterBundle() => expeditionAssetLoader.TryUnloadBundle(DefaultBundleName);

    /// <summary>The islands by the ids of their chapters.</summary>
    protected abstract Dictionary<string, IAsset> AssembleChapterMapTemplates();
}

public sealed class NonLinearWorldMapController(
    INonLinearExpeditionInfoModel expeditionInfoModel, IExpeditionExternalModel externalModel, ExpeditionAssetLoader expeditionAssetLoader,
    IExpeditionLogger logger, IAssetManager assetManager, IProgressBarService progressBarService, IExpeditionAssetsRegistry expeditionAssetsRegistry,
    IExpeditionDataProvider expeditionDataProvider, IExpeditionConfigService expeditionConfigService) : WorldMapController(expeditionAssetLoader)
{
    private readonly NonLinearMapModelProvider _modelProvider =
        new(expeditionInfoModel, externalModel, progressBarService, expeditionDataProvider, expeditionConfigService);

    private bool _isChapterCompleteMode;

    public override bool IsExpeditionCompleted => expeditionDataProvider.IsEventCompleted;

    public override void Initialize(bool isChapterCompleteMode)
    {
        _isChapterCompleteMode = isChapterCompleteMode;
        Model = _modelProvider.AssembleWorldMapModel(expeditionInfoModel.ChaptersInfo, isChapterCompleteMode);
    }

    public override Task InitializeView(WorldMapView worldMapView)
    {
        worldMapView.Initialize(Model!, logger, assetManager, _isChapterCompleteMode, expeditionInfoModel.IsFullProgressComplete || IsExpeditionCompleted);
        return worldMapView.AssembleWorldMap(AssembleChapterMapTemplates());
    }

    protected override Dictionary<string, IAsset> AssembleChapterMapTemplates()
    {
        var templates = new Dictionary<string, IAsset>();
        var maps = ChapterConfiguration!.ChapterMaps;
        foreach (var chapter in Model!.ChapterMapModels)
        {
            var name = maps.GetValueOrDefault(chapter.AssetKey ?? "") ?? maps.GetValueOrDefault(chapter.Id!);
            if (name != null && expeditionAssetsRegistry.GetAsset(name, DefaultBundleName) is { } template)
                templates[chapter.Id!] = template;
            else
                logger.LogError($"Unable to retrieve Chapter Map for Chapter with ID: {chapter.Id}");
        }

        return templates;
    }
}
