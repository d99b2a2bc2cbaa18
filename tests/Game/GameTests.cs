namespace Varnholt.Tests;
