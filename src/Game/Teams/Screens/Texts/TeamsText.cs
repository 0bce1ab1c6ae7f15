using Oravine.Game.Base.Localization;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Texts;

/// <summary>The texts of the teams. They are named by their English words, which also stand in for a missing translation.</summary>
public static class TeamsText
{
    private static readonly Dictionary<string, string> Keys = SettingsFile.Load<Dictionary<string, string>>("teams-texts");

    /// <summary>The key of the translations; empty for words that are English in every language.</summary>
    public static string Key(string? fallback) => string.IsNullOrEmpty(fallback) ? "" : Keys.GetValueOrDefault(fallback, "");

    /// <summary>For a label: it follows the language by itself.</summary>
    public static Text Label(string fallback) => Key(fallback) is { Length: > 0 } key ? Text.Of(key, fallback) : fallback;

    public static string Get(string fallback, params object?[] values)
    {
        var key = Key(fallback);
        if (key.Length == 0)
            return values.Length == 0 ? fallback : Format(fallback, values);

        var text = LocalizationUtil.GetTranslationOrDefault(key, fallback).Replace("{icon}", "");
        if (values.Length > 0)
        {
            try
            {
                text = Format(text.Replace("{lives}", "{0}").Replace("{userName}", "{0}"), values);
            }
            catch (FormatException)
            {
                text = Format(fallback, values);
            }
        }

        return LocalizationUtil.ApplyRTLfix(text);
    }

    /// <summary>How far a member has come.</summary>
    public static string MemberProgress(UserInfo? user, int helps)
    {
        var help = helps == 1 ? "help" : "helps";
        return user?.EndContentScore is { } stars
            ? Get($"Level {{0}} • {{1}} {(stars == 1 ? "star" : "stars")} • {{2}} {help}", user.Level, stars, helps)
            : Get($"Level {{0}} • {{1}} {help}", user?.Level ?? 0, helps);
    }

    private static string Format(string text, object?[] values) => string.Format(text, values);
}
