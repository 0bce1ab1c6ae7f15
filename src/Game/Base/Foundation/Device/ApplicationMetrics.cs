namespace Oravine.Game.Base.Foundation;

public interface IApplicationMetrics
{
    /// <summary>Frames since the start.</summary>
    int Frame { get; }
}

public sealed class ApplicationMetrics : IApplicationMetrics
{
    public int Frame => (int)Stage.Clock.Frame;
}
