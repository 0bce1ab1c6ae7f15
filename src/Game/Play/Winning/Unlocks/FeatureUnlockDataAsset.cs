using Newtonsoft.Json;
using Oravine.Game.Base.Kits;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Play.Winning.Unlocks;

/// <summary>How each unlock looks and what it is called.</summary>
public sealed record FeatureUnlockDataAsset
{
    public required IReadOnlyList<FeatureUnlockTypeToView> FeatureTypeToView { get; init; }

    public FeatureUnlockTypeToView? GetFeatureTypeToViewData(string? featureName) => FeatureTypeToView.FirstOrDefault(view => view.FeatureUnlockKey == featureName);
}

/// <summary>The picture and the texts of one unlock.</summary>
public sealed record FeatureUnlockTypeToView
{
    public const string ContentBlock = "CONTENT BLOCK";

    /// <summary>The name by which the configuration knows it.</summary>
    public required string FeatureUnlockKey { get; init; }

    /// <summary>Ends the key of its header, and stands in for that text.</summary>
    public required string FeatureUnlockName { get; init; }

    /// <summary>"BOOSTER", "PREBOOSTER", "BLOCKER", "LEVEL FEATURE", "CONTENT BLOCK" or "BONUS LEVEL".</summary>
    public required string FeatureUnlockType { get; init; }

    /// <summary>The name of its drawing.</summary>
    public string? FeatureUnlockView { get; init; }

    [JsonIgnore]
    public IAsset? RemoteStickerAsset { get; init; }

    public string? TitleLocalizationKey { get; init; }

    public string? HeaderLocalizationKey { get; init; }

    /// <summary>The key of a line that tells what it does.</summary>
    public string? DescriptionLocalizationKey { get; init; }

    /// <summary>What sort of thing it is; nothing for an unknown sort.</summary>
    public Text GetTitle() => Override(TitleLocalizationKey, FeatureUnlockType switch
    {
        "BONUS LEVEL" => Text.Of("vq_bl_next", "UP NEXT"),
        _ => KindKey is { } key ? Text.Of(key, FeatureUnlockType) : default,
    });

    public Text GetHeader() => Override(HeaderLocalizationKey, FeatureUnlockType switch
    {
        "BONUS LEVEL" => Text.Of("vq_bl_name", FeatureUnlockName),
        ContentBlock => Text.Of(FeatureUnlockName, FeatureUnlockName),
        _ => KindKey is { } key ? Text.Of($"{key}_{FeatureUnlockName}", FeatureUnlockName) : default,
    });

    /// <summary>Puts its picture into a holder, which it fills. A content block's sticker is laid on when it has come.</summary>
    public Picture Instantiate(Element holder)
    {
        var picture = new Picture(FeatureUnlockView, FeatureUnlockKey) { Size = holder.Size, KeepShape = true, Shadow = holder.Size.Y / 30 };
        holder.Add(picture);
        if (FeatureUnlockType != ContentBlock)
            return picture;
        if (RemoteStickerAsset == null)
        {
            Log.Error($"Failed to load Content block stricker{FeatureUnlockName}");
            return picture;
        }

        var sticker = new AsyncImage("Sticker") { Inset = default };
        picture.Add(sticker);
        sticker.Load(RemoteStickerAsset);
        return picture;
    }

    private string? KindKey => FeatureUnlockType switch
    {
        "BLOCKER" => "level_complete_unlock_blocker",
        "BOOSTER" => "level_complete_unlock_booster",
        "PREBOOSTER" => "level_complete_unlock_prebooster",
        "LEVEL FEATURE" => "level_complete_unlock_level_feature",
        ContentBlock => "level_complete_unlock_content_block",
        _ => null,
    };

    private static Text Override(string? key, Text usual) => string.IsNullOrEmpty(key) ? usual : Text.Of(key, usual.ToString());
}

[RootInstaller]
public sealed class FeatureUnlockScriptableInstaller : Installer
{
    protected override void Install(Container bind) => bind.Instance(new Lazy<FeatureUnlockDataAsset>(() => SettingsFile.Load<FeatureUnlockDataAsset>("feature-unlocks")));
}
