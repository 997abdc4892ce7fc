"""The standing target, broken."""
from kit import *

burst("target", 18)
