/*
 * Adds live-event settings to GameConfig, some under JSON keys that differ from the property
 * names, so renaming a property must leave its key alone.
 */
using Newtonsoft.Json;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Inbox;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Base.Configuration;

public sealed partial class GameConfig
{
    [RemoteDocument]
    public InboxConfigDataModel? InboxConfigDataModel { get; set; }

    [JsonProperty("gaeToggle")]
    public RootFieldsFeatureTogglesImprovedCalendricGae? GameplayConfigFeatureTogglesImprovedCalendricGae { get; set; }

    /// <summary>
    /// Not nullable: without the key it keeps the enum's zero value.
    /// </summary>
    [JsonProperty("fortunePathKind")]
    public WinStreakKind WinStreakKind { get; set; }
}
