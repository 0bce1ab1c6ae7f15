using Oravine.Game.Base.Localization;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>The names of the pass and its premium tier, and the texts that have a place for them.</summary>
public static class QiroPassTexts
{
    public const string PassName = "QIRO_PASS_NAME";
    public const string PremiumName = "PREMIUM_PASS_NAME";

    public static string WithPassName(string key) => LocalizationUtil.ApplyRTLfix(Fill(key, PassName));

    /// <summary>The same text, about the premium tier.</summary>
    public static string WithPremiumName(string key) => LocalizationUtil.ApplyRTLfix(Fill(key, PremiumName));

    internal static string Fill(string key, string nameKey) => LocalizationUtil.Fill(key, (PassName, LocalizationUtil.GetTranslation(nameKey)));
}
