using System.Globalization;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Writes an item's number on it, for developers.</summary>
public sealed class IdComponentView(Label? idText = null) : InitializableComponentView<int>
{
    private int _data;

    public override void Initialize(int data)
    {
        _data = data;
        idText?.Text = _data.ToString(CultureInfo.InvariantCulture);
        SetActive(false);
    }

    public override void Reset()
    {
        _data = 0;
        idText?.Text = "Not set";
        SetActive(false);
    }

    public void SetActive(bool isActive) => idText?.Active = isActive;
}
