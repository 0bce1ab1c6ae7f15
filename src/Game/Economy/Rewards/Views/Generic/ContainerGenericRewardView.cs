using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.Economy.Rewards.Views.Generic;

/// <summary>Loads the look of a reward, and shows a spinner until it is there.</summary>
public sealed class ContainerGenericRewardView(SceneObject loader) : BaseGenericRewardView
{
    private IAssetManager _assetManager = null!;
    private IGenericRewardAssetsService _rewardAssets = null!;
    private ILogger _logger = null!;
    private AssetHandle _rewardViewHandle;

    // Grows with every release, so that a load which ends late can tell that nobody wants it.
    private int _generation;

    /// <summary>The loaded view, when <see cref="Initialize"/> was asked to keep it.</summary>
    public GenericRewardView? CachedRewardView { get; private set; }

    [Inject]
    public void Inject(IAssetManager assetManager, IGenericRewardAssetsService rewardAssets, ILogger logger) =>
        (_assetManager, _rewardAssets, _logger) = (assetManager, rewardAssets, logger);

    public async Task Initialize(IGenericRewardData rewardData, TooltipAnalyticData tooltipAnalyticData, GenericViewSettings settings, bool shouldCache = false)
    {
        Release();
        (RewardData, AnalyticData) = (rewardData, tooltipAnalyticData);
        UpdateTooltipData(settings.ShouldOverrideTooltipScale, settings.NewTooltipScale);
        var generation = _generation;

        var asset = _rewardAssets.GetAsset(rewardData.Name, IGenericRewardAssetsService.RewardKey);
        loader.Active = asset == null || !_assetManager.IsCached(asset);
        if (asset == null)
        {
            _logger.Error($"The asset of generic reward with the name of {rewardData.Name} was not found.", "generic-rewards");
            return;
        }

        var loaded = await _assetManager.InstantiateAsync(asset, new(nameof(ContainerGenericRewardView)), Owner);
        if (!loaded.IsSuccessful)
            return;
        if (IsDestroyed || generation != _generation)
        {
            _assetManager.ReleaseHandle(loaded.Handle);
            return;
        }

        _rewardViewHandle = loaded.Handle;
        if (loaded.Result!.Get<GenericRewardView>() is not { } view)
            return;

        if (IsTooltipDisabled)
            view.DisableTooltipOpened();
        view.Initialize(rewardData, tooltipAnalyticData, settings);
        view.UpdateRewardAttributes(Attributes);
        CachedRewardView = shouldCache ? view : null;
        loader.Active = false;
    }

    public override void OnDespawned()
    {
        Release();
        base.OnDespawned();
    }

    internal static ContainerGenericRewardView Build()
    {
        var loader = Templates.Create("UI/Loaders/DefaultLoader_UI");
        loader.Active = false;
        return RewardTemplates.Assemble(new ContainerGenericRewardView(loader), "Generic reward", loader);
    }

    // The attributes are meant for the loaded look, not for the spinner.
    protected override void ApplyAttributes() => GetBelow<GenericRewardView>()?.UpdateRewardAttributes(Attributes);

    protected override void OnDestroy() => Release();

    private void Release()
    {
        CachedRewardView = null;
        _generation++;
        if (_rewardViewHandle.Loaded != null)
            _assetManager.ReleaseHandle(_rewardViewHandle);
        _rewardViewHandle = default;
    }
}
