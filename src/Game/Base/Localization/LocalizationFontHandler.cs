using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.Localization;

/// <summary>Asks for the fonts of all scripts to be kept at hand again.</summary>
public sealed class AddDefaultLocalizationFontSignal : Signal;

/// <summary>Keeps the Asian and the Arabic fonts at hand until the language is known, and from then on only those that it needs.</summary>
public sealed class LocalizationFontHandler : Component
{
    protected override void OnCreate()
    {
        AddFallbackFonts();
        Subscriptions.Of(this).On<LocalizationUpdatedSignal>(OnLocalizationUpdated).On<AddDefaultLocalizationFontSignal>(AddFallbackFonts);
    }

    private static void AddFallbackFonts() => Fonts.Expected = FontScripts.Asian | FontScripts.Arabic;

    private void OnLocalizationUpdated()
    {
        if (!LocalizationUtil.IsAsianAlphabets())
            Fonts.Expected &= ~FontScripts.Asian;
        if (!LocalizationUtil.IsArabicAlphabet())
            Fonts.Expected &= ~FontScripts.Arabic;
        Owner.Destroy();
    }
}
