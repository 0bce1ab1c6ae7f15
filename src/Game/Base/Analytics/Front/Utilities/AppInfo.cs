/*
 * Gathers what a report needs to name the program and its engine; the values read from elsewhere
 * are taken once, when an instance is made.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>The program, as it introduces itself in reports.</summary>
public sealed class AppInfo
{
    public string Id { get; } = GameConfiguration.AppClientName;

    public string AppVersion { get; } = PlatformApplication.Version;

    public string EngineVersion { get; } = $"{typeof(Stage).Assembly.GetName().Version}";

    public string SdkVersion => "4.2.2";

    public string PyxGameId { get; } = Settings.Instance.PyxGameId;
}
