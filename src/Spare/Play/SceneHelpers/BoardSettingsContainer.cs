using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.SceneHelpers;

/// <summary>The measures that boards of tiles may have.</summary>
public sealed class BoardSettingsContainer
{
    public static BoardSettingsContainer Defaults => field ??= SettingsFile.Load<BoardSettingsContainer>("BoardSettings/BoardSettingsContainer");

    public required IReadOnlyList<BoardSettings> BoardSettingses { get; init; }

    /// <summary>Beyond the last, the ids begin again with the first.</summary>
    public static BoardSettings GetBoardSettingsWithId(int id) => Defaults.BoardSettingses[id % Defaults.BoardSettingses.Count];

    public static BoardSettings GetCurrentBoardSetting() => GetBoardSettingsWithId(LevelOptionsData.Instance.model.BoardSettingsId);
}
