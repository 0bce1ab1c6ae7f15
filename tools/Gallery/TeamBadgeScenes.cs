using Oravine.Game.Teams.Service;

namespace Oravine.Tools.Gallery;

/// <summary>The badges that a team can wear.</summary>
internal static class TeamBadgeScenes
{
    [Template("teams/badges")]
    private static SceneObject Badges() => new Column(40)
    {
        Content =
        [
            .. SettingsFile.Load<TeamsBadgeIcons>(TeamsBadgeIcons.Address).Ids.Chunk(3)
                .Select(row => new Row(40) { Content = [.. row.Select(id => new Picture($"badges/{id}") { Size = new(300, 300) })] }),
        ],
    };
}
