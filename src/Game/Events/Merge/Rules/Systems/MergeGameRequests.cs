namespace Oravine.Game.Events.Merge.Rules.Systems;

/// <summary>What the next pass is asked to do besides answering input. The rule that does it takes the request away first.</summary>
public sealed class MergeGameRequests
{
    public bool QueueRelease { get; set; }

    public bool SecondaryProducerTap { get; set; }

    public bool AreaReveal { get; set; }

    public BoardScrollRequest BoardScroll { get; set; }
}

public enum BoardScrollRequest { None = 0, AdvanceOneRow = 1, ApplyAllOwedRows = 2, PrepareOneRow = 3 }
