using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.GameLoop;

/// <summary>How many boards the player has won.</summary>
public sealed class BoardProgress : IReadOnlyPlayerProgress
{
    public BoardProgress() => PlayerData.LoadData();

    public int Progress { get => PlayerData.Progress; set => PlayerData.Progress = value; }
}
