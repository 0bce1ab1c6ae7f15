namespace Oravine.Game.Play.Winning;

/// <summary>The season pass's cups that a win has brought; out of sight while there are none.</summary>
public sealed class WinScreenCupContainer : Element
{
    private readonly Label _cupAmountText = new() { Style = Lettering.On(Tone.Violet, 104) };

    public WinScreenCupContainer() : base("Cups")
    {
        (Size, Active) = (new(410, 140), false);
        Add(new Row(16) { Inset = default, Content = [new Picture("icons/cup") { Size = new(128), MinSize = new(128) }, _cupAmountText] });
    }

    public void Prepare() => Deactivate();

    public void Activate(int cupAmount) => (Active, _cupAmountText.Text) = (cupAmount >= 1, $"{cupAmount}");

    public void Deactivate() => Active = false;
}
