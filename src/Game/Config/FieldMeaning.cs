namespace Varnholt;

/// <summary>In the file, but no code reads it: the source tables leave it out.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class UnusedAttribute : Attribute;

/// <summary>Names a picture.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class SpriteAttribute : Attribute;

/// <summary>Names a text in both languages.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class TextAttribute : Attribute;

/// <summary>Names a template.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class TemplateAttribute : Attribute;
