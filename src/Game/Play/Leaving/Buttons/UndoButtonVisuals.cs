using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PlayOn;
using Oravine.Game.Play.Prices;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>Shows on a button what the undo costs now.</summary>
public abstract class BaseUndoButtonVisuals : Component
{
    public abstract void SetViews();
}

/// <summary>Free for who holds a Propeller, and else at its price.</summary>
public sealed class UndoButtonVisuals : BaseUndoButtonVisuals
{
    private readonly Label _freeUndo;
    private readonly LocalizedText _paidUndoText;
    private BoosterManager _boosters = null!;
    private EconomyManager _economy = null!;

    public UndoButtonVisuals(MouldedButton button)
    {
        _freeUndo = new(Text.Of("FREE"), "Free") { Style = button.Label.Style, Color = Palette.Yellow, Active = false };
        _paidUndoText = new(Text.Of("UNDO_PRICE"), "Price") { Style = button.Label.Style, RichText = true, Active = false };
        button.Face.Add(_freeUndo);
        button.Face.Add(_paidUndoText);
        button.Add(this);
    }

    [Inject]
    public void Inject(BoosterManager boosters, EconomyManager economy) => (_boosters, _economy) = (boosters, economy);

    public override void SetViews()
    {
        if (CheckUndoAvailability() == PlayOnButtonState.Free)
            ActivateFreeView();
        else
            ActivatePaidView();
    }

    public PlayOnButtonState CheckUndoAvailability() => _boosters.CanUndoBeUsedForFree() ? PlayOnButtonState.Free : PlayOnButtonState.Paid;

    public void ActivateFreeView() => (_paidUndoText.Active, _freeUndo.Active) = (false, true);

    public void ActivatePaidView()
    {
        SetCoinText();
        (_paidUndoText.Active, _freeUndo.Active) = (true, false);
    }

    public void SetCoinText() =>
        _paidUndoText.SetLocalization(_paidUndoText.LocalizedKey, null, _economy.priceCalculator.GetBoosterPrice(BoosterType.Propeller));
}
