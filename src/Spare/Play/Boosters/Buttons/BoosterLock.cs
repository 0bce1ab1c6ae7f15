/*
 * Provides the badge for locked boosters and a placeholder for a coming one. A badge starts
 * hidden; each sealed variant reads its opening level from the shared LockedBoosterConfigData and
 * hands it to the inherited Activate, which sets the text and shows the badge. The placeholder
 * works apart from them and answers a tap with a bubble signal.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>A badge that names the level at which a booster opens.</summary>
public class BoosterLock : Plate
{
    private readonly Label _levelText = new() { Inset = new(14, 14, 0, 2), Style = Lettering.Caption };

    public BoosterLock() : base(Moulds.Pill, "Booster lock")
    {
        (Size, Active) = (new(165, 52), false);
        Add(_levelText);
    }

    /// <summary>
    /// Sets the text before showing the badge, so that it does not appear with an earlier level.
    /// Level 12 reads "LVL 12".
    /// </summary>
    public void Activate(int openLevel)
    {
        SetLevelText(openLevel);
        Active = true;
    }

    public void SetLevelText(int openLevel) => _levelText.Text = $"LVL {openLevel}";

    public void Deactivate() => Active = false;
}

/// <summary>That of the claw.</summary>
public sealed class ShuffleBoosterLock : BoosterLock
{
    /// <summary>
    /// Reads the level at each call, so a changed configuration shows at the next activation.
    /// </summary>
    public void Activate() => Activate(LockedBoosterConfigData.Instance.model.shuffleOpen);
}

/// <summary>That of the merger.</summary>
public sealed class SuperUndoBoosterLock : BoosterLock
{
    public void Activate() => Activate(LockedBoosterConfigData.Instance.model.superUndoOpen);
}

/// <summary>That of the propeller.</summary>
public sealed class UndoBoosterLock : BoosterLock
{
    public void Activate() => Activate(LockedBoosterConfigData.Instance.model.undoOpen);
}

/// <summary>Holds the place of a booster that the game does not have yet.</summary>
public sealed class ComingSoonBooster : Element
{
    public ComingSoonBooster() : base("Coming soon")
    {
        Size = new(216, 184);
        Add(new Tile("icons/question", OnButtonDown) { Inset = default });
    }

    public static string GetComingSoonBubbleMessage() => $"{Text.Of("prebooster_coming_soon", "Coming Soon")}";

    public BubbleDisplayerInfo GetBubbleDisplayerInfo() => new(GetComingSoonBubbleMessage(), new(0, 100), this, Vector2.One, BubbleTextDisplayKind.BoosterButtonToolTip);

    public void OnButtonDown() => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(GetBubbleDisplayerInfo());
}
