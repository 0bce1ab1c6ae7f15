using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;

namespace Oravine.Game.LiveOps.Progress;

/// <summary>A theme's settings by which an event warns of a loss: the key of a text, and one of the theme's pictures.</summary>
public sealed record ThemeWarning(string DescriptionKey, string Sprite)
{
    /// <summary>Null when the theme lacks one of them. The caller releases the picture.</summary>
    public static async Task<AreYouSureAssets?> LoadAsync(IAssetManager assetManager, IAsset? asset, string context)
    {
        var log = new LogOptions(context);
        if (asset is not RemoteAsset settings || (await assetManager.LoadAssetAsync<ThemeWarning>(settings, log)).Result is not { } warning)
            return null;
        return (await assetManager.LoadAssetAsync<Sprite>(settings with { AssetKey = warning.Sprite }, log)).Result is { } sprite ? new(warning.DescriptionKey, sprite) : null;
    }
}
