namespace Oravine.Game.Base.Kits.Triggers;

/// <summary>Tells features about the moments of the game that their configuration names.</summary>
public interface ITriggersBus
{
    /// <summary>Registers the listener once more for each of the named triggers.</summary>
    void Listen(ITriggerListener listener, IEnumerable<string> triggers);

    void ListenToAll(ITriggerListener listener);

    /// <summary>Takes back one registration from each trigger.</summary>
    void UnListen(ITriggerListener listener);
}

public interface ITriggerListener
{
    void OnTriggerInvoked(string triggerName);
}

/// <summary>The triggers that features name in their own code.</summary>
public static class TriggersConst
{
    public const string OutOfVanityTokens = "OOVT";
    public const string MoreVanityTokens = "AddVanityTokens";
    public const string OutOfHammers = "outOfHammers";
    public const string OutOfEnergy = "OOE";
    public const string OutOfBoardRevealEnergy = "outOfBoardRevealEnergy";
    public const string OutOfBingoEnergy = "outOfBingoEnergy";
    public const string OutOfCaveCurrency = "OOCC";
    public const string LastCaveCurrencyUsed = "OOCC0";
}
