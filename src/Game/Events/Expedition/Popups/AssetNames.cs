using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Makes the name that an asset or a bundle has in the running event out of its short name.</summary>
public interface IExpeditionAssetNameProvider
{
    /// <param name="clientOptionKey">The event's option that can give it another name.</param>
    string GetBundleName(string bundleName, string clientOptionKey);

    /// <param name="clientOptionKey">The event's option that can give it another name.</param>
    string GetAssetName(string assetName, string clientOptionKey);
}

public abstract class ExpeditionAssetNameProvider(IExpeditionEventModel eventModel) : IExpeditionAssetNameProvider
{
    /// <summary>Names that get another one in place of the prefix.</summary>
    protected abstract IReadOnlyDictionary<string, string> ReplacedNames { get; }

    protected abstract string BundleNamePrefix { get; }

    protected abstract string AssetNamePrefix { get; }

    public virtual string GetBundleName(string bundleName, string clientOptionKey) => Find(bundleName, BundleNamePrefix, clientOptionKey);

    public virtual string GetAssetName(string assetName, string clientOptionKey) => Find(assetName, AssetNamePrefix, clientOptionKey);

    private string Find(string name, string prefix, string clientOptionKey) =>
        eventModel.GetValueFromEventOptions(clientOptionKey, ReplacedNames.GetValueOrDefault(name) ?? prefix + name);
}

public sealed class NonLinearExpeditionAssetNameProvider(IExpeditionEventModel eventModel) : ExpeditionAssetNameProvider(eventModel)
{
    protected override IReadOnlyDictionary<string, string> ReplacedNames { get; } = new Dictionary<string, string>
    {
        ["TransitionPopup"] = "ExpeditionTransitionPopup",
        ["scene-transition"] = "expedition-scene-transition",
        ["LoadingPopup"] = "ExpeditionLoadingPopup",
        ["scene-loading"] = "expedition-scene-loading",
    };

    protected override string BundleNamePrefix => "expd-n-linear-";

    protected override string AssetNamePrefix => "ExpeditionNonLinear";
}
