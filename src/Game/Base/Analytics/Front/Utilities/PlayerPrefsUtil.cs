/*
 * Short ways to the current preferences: reads pass straight through, while writes and deletions
 * go through Change, which flushes after each one.
 */
namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The preferences, saved after each change.</summary>
public static class PlayerPrefsUtil
{
    public static bool HasKey(string key) => Preferences.Current.Has(key);

    public static string GetString(string key, string defaultValue = "") => Preferences.Current.GetText(key, defaultValue);

    public static int GetInt(string key, int defaultValue = 0) => Preferences.Current.GetInt(key, defaultValue);

    public static float GetFloat(string key, float defaultValue = 0) => Preferences.Current.GetFloat(key, defaultValue);

    public static void SetString(string key, string value) => Change(preferences => preferences.Set(key, value));

    public static void SetInt(string key, int value) => Change(preferences => preferences.Set(key, value));

    public static void SetFloat(string key, float value) => Change(preferences => preferences.Set(key, value));

    public static void Delete(string key) => Change(preferences => preferences.Delete(key));

    /// <summary>
    /// If the change throws, nothing is flushed. Each call costs a flush of its own, so code that
    /// sets several keys together does better to use the preferences directly and flush once, as
    /// LogInstallDateRelatedEvents does.
    /// </summary>
    private static void Change(Action<IPreferences> change)
    {
        change(Preferences.Current);
        Preferences.Current.Flush();
    }
}
