using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.GameLoop;

/// <summary>How many boards have been won since the start.</summary>
public sealed class BoardProgress : IReadOnlyPlayerProgress
{
    public int Progress { get; set; }
}
