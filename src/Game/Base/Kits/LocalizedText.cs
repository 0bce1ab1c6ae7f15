namespace Oravine.Game.Base.Kits;

/// <summary>A label whose text code gives as a key with a default and values, or as it stands.</summary>
public class LocalizedText : Label
{
    public LocalizedText(Text text = default, string? name = null) : base(text, name) =>
        LocalizedKey = text.Key ?? "";

    /// <summary>The key given last; plain text leaves it.</summary>
    public string LocalizedKey { get; protected set; }

    public virtual void SetLocalization(string key, string? defaultText = null, params object?[]? dynamicParams)
    {
        LocalizedKey = key;
        Text = Text.Of(key, defaultText ?? Shown, dynamicParams ?? []);
    }

    public void SetNonLocalizedText(Text newText) => Text = newText;
}
