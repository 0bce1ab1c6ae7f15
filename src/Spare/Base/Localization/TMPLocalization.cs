using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.Localization;

/// <summary>A label that shows the text of its key, or the words that it was made with. It doesn't follow a later change of language.</summary>
public sealed class TMPLocalization : LocalizedText
{
    private readonly int _lineCharacterLimit;
    private string _defaultText;
    private object?[]? _dynamicParams;

    /// <param name="lineCharacterLimit">For a language that runs from right to left; 0 for none.</param>
    public TMPLocalization(string key, string defaultText = "", int lineCharacterLimit = 0, string? name = null) : base(Text.Of(key), name)
    {
        (_defaultText, _lineCharacterLimit) = (defaultText, lineCharacterLimit);
        Localize();
    }

    public void Localize() => Text = LocalizationUtil.GetTranslationOrDefault(LocalizedKey, _defaultText, fixForRtl: true, _dynamicParams, _lineCharacterLimit);

    public override void SetLocalization(string key, string? defaultText = null, params object?[]? dynamicParams)
    {
        (LocalizedKey, _defaultText, _dynamicParams) = (key, defaultText ?? Shown, dynamicParams);
        Localize();
    }
}

/// <summary>Breaks a text into lines when its object starts, in a language that runs from right to left.</summary>
public sealed class MultipleLineTMPLocalization(TMPLocalization text, int maxCharCount) : Component
{
    protected override void OnStart() => LocalizationUtil.CheckRtlTextAndSeparateLines(text, maxCharCount);
}

/// <summary>Sets a text only when it changes.</summary>
public sealed class TextMeshProCache(ITextHolder text)
{
    private string? _lastAssignedString;

    public void SetText(string str)
    {
        if (str != _lastAssignedString)
            text.Text = _lastAssignedString = str;
    }
}
