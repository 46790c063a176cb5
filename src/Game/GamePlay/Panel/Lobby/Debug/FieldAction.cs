using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>What a button does with the fields beside it. Enter in one of them does the same.</summary>
sealed record FieldAction(MButton Button, Action Run, params InputField[] Fields);
