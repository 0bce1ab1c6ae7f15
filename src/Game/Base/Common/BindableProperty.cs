namespace Oravine.Game.Base.Common;

/// <summary>A value that views can follow.</summary>
public sealed class BindableProperty<T>
{
    private T _value = default!;

    /// <summary>Raised on every assignment.</summary>
    public event Action<T>? ValueChanged;

    /// <summary>Raised, after <see cref="ValueChanged"/>, only when the assigned value differs from the old one.</summary>
    public event Action<T>? OnValueChanged;

    public T Value
    {
        get => _value;
        set
        {
            var changed = !EqualityComparer<T>.Default.Equals(_value, value);
            _value = value;
            ValueChanged?.Invoke(value);
            if (changed)
                OnValueChanged?.Invoke(value);
        }
    }
}
